/*
 * Runs the range on top of a free flight. Open checks the name and adds the component, whose Begin
 * waits for the battle, creates the rows and the panel, and calls Renew. Renew rebuilds targets
 * and plane from the rows' choices; OnUpdate calls it after a key press or the loss of the plane,
 * and sends only new targets when they are all gone. Show plays a demonstration if the name asks
 * for one.
 */
using System.Numerics;
using System.Text;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>
/// A range to try all weapons, manoeuvres and planes against all kinds of targets. F1, F2 and so on change a row; with Alt, they go back. "range-ChainMis"
/// begins with that weapon and fires it once; "range-Immel" flies that manoeuvre; "range-all" shows all weapons one after the other; "range-drop" drops
/// supplies.
/// </summary>
sealed class Range : Component
{
    const string Scene = "range", All = "all", Drop = "drop";
    /// <summary>
    /// Seconds without a plane or targets before new ones come, and seconds that each weapon gets
    /// in the demonstration.
    /// </summary>
    const float Rest = 2.5f, Turn = 12f;

    readonly RangeTargets targets = new();
    readonly string shownFirst;
    RangeRow[] rows = [];
    Game.FightPage.RangePanel panel = null!;
    float gone;

    Range(string shownFirst) => this.shownFirst = shownFirst;

    public static bool Open(string name)
    {
        if (name != Scene && !name.StartsWith(Scene + "-", StringComparison.Ordinal))
            return false;
        string special = name == Scene ? "" : name[(Scene.Length + 1)..];
        // The rest of the name must be "all", "drop", a weapon type or a manoeuvre, in any case
        // for the last two. A manoeuvre must also be known to SAMgr, so that a name without an
        // implementation is turned down here.
        if (special.Length > 0 && special is not (All or Drop) && !Enum.TryParse(special, true, out SpecialWeaponType _)
            && !(Enum.TryParse(special, true, out SAType manoeuvre) && SAMgr.Find(manoeuvre) is not null))
            return false;
        FreeFlight.Build(TerrainNames.Map_Islandday, () => new SceneObject("Range").Add(new Range(special)));
        return true;
    }

    protected override void OnStarted() => Run(Begin());

    protected override void OnUpdate()
    {
        // Begin creates the panel after the rows and keys, so a panel means that those are ready.
        if (panel is null)
            return;
        for (int i = 0; i < rows.Length; i++)
        {
            if (!World.Input.Pressed(KeyOf(i)))
                continue;
            // A step of Count - 1 goes back by one without a negative remainder: with 5 choices, 0
            // becomes (0 + 4) % 5 = 4.
            int step = World.Input.Held(KeyTable.Pointer) ? rows[i].Count - 1 : 1;
            rows[i].Chosen = (rows[i].Chosen + step) % rows[i].Count;
            Renew();
            return;
        }
        // Counts up while the plane or all targets are missing, and starts again from zero as soon
        // as both are there.
        gone = FightUnitsInfo.Instance.Player.Exists() && !targets.AllGone ? 0f : gone + Clock.Delta;
        if (gone < Rest)
            return;
        gone = 0f;
        // A living plane keeps flying and gets new targets ahead of it; a lost one needs the full
        // renewal.
        if (FightUnitsInfo.Instance.Player is { } player && player.Exists())
            targets.Come(player);
        else
            Renew();
    }

    IEnumerator<Wait> Begin()
    {
        yield return Wait.Until(() => FightScene.Exist && FightScene.Instance.LevelFullLoaded && FightMainPageLogic.Instance.page is not null);
        // Reflection finds the rows, so a new subclass appears without being registered. It needs
        // a parameterless constructor, and its Order decides its place and its F key.
        rows = [.. typeof(RangeRow).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(RangeRow)) && !type.IsAbstract)
            .Select(static type => (RangeRow)Activator.CreateInstance(type)!).OrderBy(static row => row.Order)];
        for (int i = 0; i < rows.Length; i++)
            World.Input.Bindings[KeyOf(i)] = $"F{i + 1}";
        panel = (Game.FightPage.RangePanel)UiObject.Root.Packages.Create("ui://FightPage/RangePanel")!;
        FightMainPageLogic.Instance.page!.AddChild(panel);
        panel.Position = new Vector2(28f, 120f);
        Renew();
        if (shownFirst.Length > 0)
            Run(Show());
    }

    static string KeyOf(int row) => $"Range {row}";

    /// <summary>Creates a new plane with everything that is chosen, and new targets in front of it.</summary>
    void Renew()
    {
        // Every row must set up the targets before Start is read below, since the start depends on
        // the kind of target and on whether it waits for supplies.
        targets.Clear();
        foreach (RangeRow row in rows)
            row.Call(targets);
        if (FightUnitsInfo.Instance.Player is { } old && old.Exists())
        {
            // The death is announced while the plane and its component still exist.
            old.Get<MyPlaneBehaviour>()!.BroadcastUnitDeath();
            old.Destroy();
        }
        var pilot = new PlayerConfigure(Rows.FirstPlaneCode, targets.Start, Quaternion.Identity, "");
        // The configuration has to be complete before the plane is created from it.
        foreach (RangeRow row in rows)
            row.Arm(pilot);
        SceneObject plane = UnitsCreator.CreateRoomPlane(pilot, isLocal: true)!;
        targets.Come(plane);
        var text = new StringBuilder();
        for (int i = 0; i < rows.Length; i++)
            text.Append($"F{i + 1}  {rows[i].Name}  ·  {rows[i].Label(rows[i].Chosen)}\n");
        panel.rowText.Text = text.ToString();
    }

    /// <summary>Demonstrates what the scene's name asks for, with the same orders as a player's input.</summary>
    IEnumerator<Wait> Show()
    {
        if (shownFirst == Drop)
        {
            rows.OfType<PlaneRow>().Single().ChooseTransport();
            Renew();
            yield return 2f;
            FightMainPageLogic.Instance.page!.changeFightBtn.OnTouchEnd.Fire();
            yield return 4f;
            // The player is looked up again after each wait, because OnUpdate may have replaced
            // the plane in the meantime.
            FightUnitsInfo.Instance.Player!.Get<MyPlaneBehaviour>()!.suppliesProperty.disLockHeight = 1e4f;
            FightUnitsInfo.Instance.Player!.Get<MyPlaneBehaviour>()!.suppliesProperty.disLockSpeed = 1e4f;
            FightMainPageLogic.Instance.page!.suppliesBtn.Click();
            yield break;
        }
        PlayerPlaneCommondMgr hands = PlayerPlaneCommondMgr.Inst;
        if (Enum.TryParse(shownFirst, true, out SAType manoeuvre))
        {
            int slot = rows.OfType<ManoeuvreRow>().Single().Choose(manoeuvre);
            Renew();
            yield return 2f;
            // Manoeuvres is a running count, so one more asks for one more manoeuvre; "with"
            // leaves the other orders as they are.
            hands.Obey(hands.Orders with { Manoeuvres = hands.Orders.Manoeuvres + 1, ManoeuvreSlot = slot });
            yield break;
        }
        FirstSpecialRow special = rows.OfType<FirstSpecialRow>().Single();
        // For "all", no weapon type matches and the choice becomes 0, which the loop raises to 1.
        special.Choose(shownFirst);
        do
        {
            // After the last weapon the choice wraps to 0; this skips the empty slot and begins
            // again with the first weapon.
            if (shownFirst == All)
                special.Chosen = Math.Max(special.Chosen, 1);
            Renew();
            yield return 1f;
            hands.Obey(hands.Orders.Take(1));
            yield return 3f;
            hands.Obey(hands.Orders with { Missiles = hands.Orders.Missiles + 1, Cannon = true });
            yield return 2f;
            hands.Obey(hands.Orders with { Cannon = false });
            // The waits above take 1 + 3 + 2 = 6 seconds, so each round lasts Turn seconds in all.
            // Change the 6 along with them.
            yield return Turn - 6f;
            special.Chosen = (special.Chosen + 1) % special.Count;
        }
        while (shownFirst == All);
    }
}
