using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Button of one special weapon: its picture, the rounds left, the seconds until the next one, and whether it is selected. An empty slot is
/// marked as such.</summary>
/// <param name="large">invisible picture of the weapon in the size of the fire button, so that it is painted before the player selects the weapon</param>
public sealed class SpecialSlot(FightPage.WeaponSlotBtn button, UiLoader large)
{
    const float EmptyAlpha = 0.6f;

    SpecialWeaponBehaviourBase? shown;
    string state = "";
    int ready = -1, capacity = -1, seconds = -1;

    public void Show(SpecialWeaponBehaviourBase? special, bool inHand)
    {
        button.Visible = true;
        if (special is null)
        {
            ShowEmpty();
            return;
        }
        if (special != shown)
            InitUI(special);
        Magazine rounds = special.Magazine;
        button.selectImage.Visible = inHand;
        button.cdMask.FillAmount = special.Covered;
        var now = (special.StateText, rounds.Ready, rounds.Capacity, WeaponCtrlCom.WholeSeconds(rounds));
        if (now == (state, ready, capacity, seconds))
            return;
        (state, ready, capacity, seconds) = now;
        button.stateText.Text = seconds > 0 ? I18n.Translate("battle/seconds", seconds)
            : capacity > 1 ? $"{Digits.Of(ready * special.Salvo)}/{Digits.Of(capacity * special.Salvo)}"
            : I18n.Translate(state);
    }

    void InitUI(SpecialWeaponBehaviourBase special)
    {
        shown = special;
        (state, ready) = ("", -1);
        button.Alpha = 1f;
        large.Url = button.iconLoader.Url = ResPaths.IconSpecial + special.specialData.icon;
        button.Touchable = button.keyText.Visible = !special.IsPassive;
    }

    void ShowEmpty()
    {
        shown = null;
        button.Alpha = EmptyAlpha;
        button.iconLoader.Url = "";
        button.cdMask.FillAmount = 0f;
        button.Touchable = button.keyText.Visible = button.selectImage.Visible = false;
        button.stateText.Text = I18n.Translate("battle/page/emptySlot");
    }
}
