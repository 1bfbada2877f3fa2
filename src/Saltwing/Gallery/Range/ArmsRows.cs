/*
 * Defines the rows of the range that equip the player's plane: two slots for special weapons, the
 * manoeuvres and the plane itself. Each row sorts or filters a configuration table once, and
 * Chosen is an index into the choices made from it. Range changes Chosen, then calls Call for the
 * targets and Arm to write the choice into the next plane's configuration.
 */
using System.Globalization;
using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>The special weapons of one slot.</summary>
abstract class SpecialRow : RangeRow
{
    readonly Configs.SpecialWeaponData[] rows = [.. SpecialWeaponMgr.Instance.tableData.mDataMap.Values.OrderBy(row => row.position)];

    /// <summary>
    /// One more than the weapons, because choice 0 stands for an empty slot.
    /// </summary>
    public override int Count => rows.Length + 1;

    /// <summary>
    /// Choices are shifted by one against the array, so choice 3 is rows[2]. Choose relies on the
    /// same shift: a type that is not found gives -1 + 1 = 0, the empty slot.
    /// </summary>
    protected int Id => Chosen == 0 ? 0 : rows[Chosen - 1].id;

    public override string Label(int choice) => choice == 0 ? "–" : $"{rows[choice - 1].name}: {rows[choice - 1].desc}";

    /// <summary>Chooses a weapon by the name of its type, such as "MulLockMis".</summary>
    public void Choose(string type) => Chosen = Array.FindIndex(rows, row => row.weaponType.Equals(type, StringComparison.OrdinalIgnoreCase)) + 1;
}

sealed class FirstSpecialRow : SpecialRow
{
    /// <summary>
    /// Starts on the second weapon while the other slot starts on the first, so the two slots
    /// differ.
    /// </summary>
    public FirstSpecialRow() => Chosen = 2;

    public override int Order => 1;
    public override string Name => "Special 1";

    public override void Arm(PlayerConfigure pilot) => pilot.SpecialWeapon0 = Id;
}

sealed class SecondSpecialRow : SpecialRow
{
    public SecondSpecialRow() => Chosen = 1;

    public override int Order => 2;
    public override string Name => "Special 2";

    public override void Arm(PlayerConfigure pilot) => pilot.SpecialWeapon1 = Id;
}

/// <summary>Chooses four manoeuvres at a time, one for each direction.</summary>
sealed class ManoeuvreRow : RangeRow
{
    const int Directions = 4;

    /// <summary>
    /// The order by id decides which four manoeuvres form a group and which direction each one
    /// gets.
    /// </summary>
    readonly Configs.ManeuverActionData[] rows = [.. ManeuverActionMgr.Instance.tableData.mDataMap.Values.OrderBy(row => row.id)];

    public override int Order => 3;
    public override string Name => "Manoeuvres";
    /// <summary>
    /// Rounds up so that a last, incomplete group can be chosen too: 10 manoeuvres give (10 + 3) /
    /// 4 = 3 groups, the last with two.
    /// </summary>
    public override int Count => (rows.Length + Directions - 1) / Directions;

    public override string Label(int choice) => string.Join(", ", Four(choice).Select(row => row.name));

    public override void Arm(PlayerConfigure pilot) => pilot.Manoeuvres = [.. Four(Chosen).Select(row => row.id)];

    /// <summary>Chooses the group with this manoeuvre and returns the direction that it lies on.</summary>
    public int Choose(SAType type)
    {
        // Index 6 becomes group 1 and direction 2. The type needs a row in the table, since a
        // missing one would return -1 as its direction.
        int at = Array.FindIndex(rows, row => row.saType == type);
        Chosen = at / Directions;
        return at % Directions;
    }

    IEnumerable<Configs.ManeuverActionData> Four(int choice) => rows.Skip(choice * Directions).Take(Directions);
}

sealed class PlaneRow : RangeRow
{
    /// <summary>
    /// Transports are kept even if the hangar hides them, because ChooseTransport and the supply
    /// drop need one.
    /// </summary>
    readonly Configs.PlaneCodeData[] rows = [.. PlaneConfigureMgr.Instance.tableData.mDataMap.Values.Where(row => row.showInHangar != 0 || IsTransport(row))];

    public override int Order => 6;
    public override string Name => "Plane";
    public override int Count => rows.Length;

    public override string Label(int choice) => rows[choice].name;

    public override void Arm(PlayerConfigure pilot) => pilot.PlaneId = rows[Chosen].id.ToString(CultureInfo.InvariantCulture);

    /// <summary>If the plane is a transport, places a camp that waits for supplies.</summary>
    public override void Call(RangeTargets targets) => targets.Wait = IsTransport(rows[Chosen]);

    /// <summary>
    /// Needs at least one transport in the table; otherwise Chosen would be -1, which is no valid
    /// index.
    /// </summary>
    public void ChooseTransport() => Chosen = Array.FindIndex(rows, IsTransport);

    static bool IsTransport(Configs.PlaneCodeData row) => row.planeType == (int)PlaneType.Transport;
}
