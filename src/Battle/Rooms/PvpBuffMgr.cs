/*
 * Turns a buff event of the room into changes of the plane and a tip for its pilot. OnPvpBuffer
 * passes the event on to PvpBuffFactory, which finds the buff's row and the unit, then chooses a
 * case by the row's type. Health and shield arrive as finished values that replace the old ones,
 * whereas attack is a difference that is added and later taken back.
 */
using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Buffs that the room gives and takes. The server computes their effect on hits; this class updates the plane and informs its pilot.</summary>
public static class PvpBuffMgr
{
    /// <param name="param">the room's numbers, separated by |; their meaning depends on the kind of the buff</param>
    public static void PvpBuffFactory(int viewId, int buffId, bool on, string param)
    {
        if (BuffDataMgr.Instance.tableData.Find(buffId) is not { } row || !Enum.TryParse(row.type, out BuffType kind))
        {
            Log.Error($"there is no buff {buffId} among people");
            return;
        }
        UnitBehaviour? unit = NetView.Find(viewId)?.Get<UnitWrap>()?.unitAction;
        string[] numbers = param.Split('|');
        // A missing or unreadable number becomes NaN. The IsFinite guards below then fail, and the
        // event ends in the default case as an error: "5|80" has no third number, so it cannot
        // change the largest health.
        float Of(int place) => place < numbers.Length && float.TryParse(numbers[place], CultureInfo.InvariantCulture, out float number) ? number : float.NaN;
        float a = Of(0), b = Of(1);
        bool local = RoomServiceRoomData.Instance.IsLocalUser(RoomServiceRoomData.Instance.planeOwenerDic.GetValueOrDefault(viewId));
        void Say(string name, params ReadOnlySpan<object?> values)
        {
            if (local)
                Tip.Show("pvp/buff/" + name, values);
        }

        switch (kind)
        {
            case BuffType.ShieldRecBaseHp:
                unit?.ShieldAdd(unit.unitProperty.MaxHp * row.value * 0.01f);
                unit?.ShieldAnimation();
                unit?.RefreshShield();
                break;
            // With "10|450|900|8", Hp becomes 450 and MaxHp 900, whether the buff starts or ends;
            // 10 and 8 only appear in the tip.
            case BuffType.ReduceMaxHp_Service when float.IsFinite(b) && float.IsFinite(Of(2)):
                if (unit is not null)
                {
                    unit.unitProperty.Hp = b;
                    unit.unitProperty.MaxHp = Of(2);
                    unit.ArmorFresh();
                }
                if (on)
                    Say("lessHp", a, Of(3));
                break;
            case BuffType.ATKAdd_Service when float.IsFinite(a) && unit is PlaneBehaviour plane:
                // For a = 20 the start adds 0.2 and the end subtracts 0.2, so the room has to send
                // the same number both times or a remainder stays on the weapons.
                float change = (on ? a : -a) * 0.01f;
                plane.cannonProperty.damageAddPercent += change;
                plane.missilePropertyToAir.damageAddPercent += change;
                Say(on ? "attack" : "attackEnds", a);
                break;
            case BuffType.ReduceDamage_Service when float.IsFinite(b):
                if (on)
                    Say(a < 0f ? "moreDamage" : "lessDamage", MathF.Abs(a), b);
                break;
            // The second number is the new shield and the first only selects the tip: "-30|120"
            // sets 120 and reports 30 as lost.
            case BuffType.ShieldNoDamage_Service when float.IsFinite(b):
                if (unit is not null)
                {
                    unit.unitProperty.Shield = b;
                    if (on)
                        unit.ShieldAnimation();
                    unit.RefreshShield();
                }
                Say(a < 1f ? "shieldLost" : "shield", MathF.Abs(a));
                break;
            case BuffType.SpeedReducePer when float.IsFinite(a):
                Say(on ? "slow" : "slowEnds", a);
                if (on)
                    unit?.SpeedReducePer(a, b);
                else
                    unit?.SpeedReducePerResume();
                break;
            default:
                Log.Error($"buff {buffId} with \"{param}\" does nothing among people");
                break;
        }
    }
}

public static partial class RoomServiceCustomEvent
{
    public static void OnPvpBuffer(PvpBuffer news) => PvpBuffMgr.PvpBuffFactory(news.viewId, news.buffId, news.on, news.param);
}
