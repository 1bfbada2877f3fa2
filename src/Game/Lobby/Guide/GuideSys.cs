using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Leads the player through a screen step by step, with texts and an arrow to the next button. The steps come from the table of guides. The
/// guide is shown above the screen, which can still be used.</summary>
public sealed class GuideSys : SimpleWindow<CommonView.GuideCommonFrame>
{
    const float TypingTick = 0.05f, ArrowGap = 6f;

    UiComponent root = null!;
    UiTyping typing = null!;
    UiObject? target, triggerElement;
    int currentId = -1;
    bool typingDone, waitAnyClick;

    public GuideSys() => TakesFocus = false;

    public override bool IsPopup => true;

    /// <param name="screen">the component whose children the steps name</param>
    public void ShowGuide(int stepId, UiComponent screen)
    {
        (currentId, root) = (stepId, screen);
        RunStep();
    }

    /// <summary>Goes to the next step if the current text is complete.</summary>
    /// <returns>whether the text of the current step is complete; false after a change to a new step</returns>
    public bool TryAdvance()
    {
        if (typingDone)
            RunStep();
        return typingDone;
    }

    public void CloseGuide()
    {
        Root.Timers.Remove(OnTypingTick);
        triggerElement?.OnClick.Remove(HandleTriggerClick);
        triggerElement = null;
        UIWindowManager.Instance.CloseWindow<GuideSys>();
    }

    protected override void OnInit()
    {
        base.OnInit();
        typing = new UiTyping(Pane.guideCom.txtMsg);
        Pane.OnClick.Add(OnPaneClick);
    }

    void RunStep()
    {
        typingDone = false;
        if (GuideMgr.Instance.GetById(currentId) is not { } step)
        {
            CloseGuide();
            return;
        }
        currentId = step.nextId;
        Pane.guideCom.txtMsg.Text = step.msg;
        typing.Start();
        Root.Timers.Add(TypingTick, 0, OnTypingTick);
        waitAnyClick = step.clicktype != 1;
        Pane.Touchable = waitAnyClick;
        (target, triggerElement) = waitAnyClick ? (null, null) : Find(step);
        SetPointerVisible(target is not null && triggerElement is not null);
        if (waitAnyClick)
            return;
        if (target is null || triggerElement is null)
        {
            Log.Error($"guide step {step.id}: there is no {(target is null ? step.aim : step.trigger)}");
            return;
        }
        triggerElement.OnClick.Add(HandleTriggerClick);
        Point();
    }

    void SetPointerVisible(bool on) => Pane.jiantou.Visible = Pane.window.Visible = on;

    /// <summary>Places the arrow beside the target, because there is another button above it. Called
    /// repeatedly, as the target may still be sliding in.</summary>
    void Point()
    {
        if (target is null)
            return;
        Pane.window.Size = target.Size;
        Pane.window.Position = Pane.RootToLocal(target.LocalToRoot(default));
        Pane.jiantou.Position = Pane.window.Position + new Vector2(target.Width + ArrowGap, (target.Height - Pane.jiantou.Height) / 2f);
    }

    /// <summary>Finds the target of a step. Its path leads from child to child; a number at the end is a row of a list, counted from 1.</summary>
    (UiObject? Target, UiObject? Trigger) Find(Configs.GuideData step)
    {
        string[] way = step.aim.Split('|');
        UiObject? at = root;
        foreach (string name in way)
        {
            if (at is UiList list && int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out int row))
            {
                list.ScrollToItem(row - 1);
                at = list.ItemAt(row - 1);
                return (at, (at as UiComponent)?.GetChild(step.trigger));
            }
            at = (at as UiComponent)?.GetChild(name);
        }
        return (at, way.Length == 1 ? root.GetChild(step.trigger) : at);
    }

    void OnTypingTick()
    {
        Point();
        if (!typing.Finished)
            return;
        Root.Timers.Remove(OnTypingTick);
        typingDone = true;
    }

    void OnPaneClick()
    {
        if (waitAnyClick)
            TryAdvance();
    }

    void HandleTriggerClick()
    {
        triggerElement?.OnClick.Remove(HandleTriggerClick);
        RunStep();
    }
}
