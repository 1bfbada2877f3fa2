namespace Saltwing.Battle.Tests;

/// <summary>What tables and display say of planes and arms is so in a battle.</summary>
public sealed class PromiseTests
{
    sealed class Owner : IPlayerState
    {
        public int Part { get; init; } = -1;
        public int Chip { get; init; }
        public int Refit { get; init; }

        public int PartLevel(int planeId, int part) => part == Part ? 2 : 1;

        public IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) => Fittings.ChipTotals([Chip], pvp);

        public IReadOnlyDictionary<string, float> RefitPercents(int planeId) => Fittings.RefitPercents([Refit]);
    }

    /// <summary>Also on a plane whose parts are hardly better than new.</summary>
    [Fact]
    public void EveryPartChipAndRefitChangesThePlane()
    {
        using var field = new Skirmish();
        float[] plain = Numbers(new());
        IEnumerable<Owner> fittings =
        [
            .. Enumerable.Range(0, 7).Select(static part => new Owner { Part = part }),
            .. ChipMgr.Instance.tableData.mDataMap.Values.Select(static chip => new Owner { Chip = chip.id }),
            .. EquipmentMgr.Instance.tableData.mDataMap.Values.Select(static refit => new Owner { Refit = int.Parse(refit.id) }),
        ];
        foreach (Owner owner in fittings)
            Assert.True(Numbers(owner).Zip(plain).Any(static pair => MathF.Abs(pair.First - pair.Second) > 0.005f * pair.Second),
                $"part {owner.Part}, chip {owner.Chip}, refit {owner.Refit} does nothing");

        float[] Numbers(Owner owner)
        {
            field.Tables.Player = owner;
            var (plane, missile, cannon) = AttributePack.PackAll(Rows.FirstPlaneCode, WeaponAttrMgr.FreeMissile, WeaponAttrMgr.FreeCannon);
            return
            [
                plane.RotateSpeed, plane.MaxHp, plane.BaseSpeed, plane.MaxEnergy, plane.EnergyRecover, plane.InterferLockRange, missile.baseDamage,
                missile.rotAnglePerSec, missile.lockRange, missile.cd, cannon.baseDamage, cannon.frequency, cannon.cd,
            ];
        }
    }

    /// <summary>The display says "Boost and turn" from 900 m on.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void WhoDoesAsTheMissileAlarmSaysIsHitLess(int grade)
    {
        int flownOn = Hits(default, SpeedCtrlType.none), advised = Hits(new(1f, 0f), SpeedCtrlType.up);
        Assert.True(advised * 2 < flownOn, $"{advised} hits instead of {flownOn}");

        int Hits(Vector2 stick, SpeedCtrlType speed)
        {
            int hits = 0;
            for (int angle = 0; angle < 360; angle += 30)
            {
                using var field = new Skirmish();
                field.AddPlayer(new Vector3(0f, 1500f, 0f));
                field.Run(0.5f);
                MyPlaneBehaviour plane = field.Player!;
                Vector3 from = plane.Object.Position + Space.Rotate(Space.Euler(0f, angle, 0f), new Vector3(0f, 0f, 1700f));
                var hunter = (PlaneBehaviour)field.AddStill(grade, Camps.Red, from, angle + 180f).unitAction;
                MisBehaviorWrap missile = hunter.MissileFire_Base(plane.Object, hunter.Object, hunter.Speed());
                float hp = plane.planeProperty.Hp;
                field.Run(10f, () =>
                {
                    if (Vector3.Distance(missile.Object.Position, plane.Object.Position) < 900f)
                        Skirmish.Order(now => now with { Stick = stick, Speed = speed });
                    return missile.missileBase.active && plane.planeProperty.Hp == hp;
                });
                hits += plane.planeProperty.Hp < hp ? 1 : 0;
            }
            return hits;
        }
    }

    /// <summary>Thornbush: "hard to miss at close range".</summary>
    [Theory]
    [InlineData("3001", false)]
    [InlineData("3004", true)]
    public void AWideCannonHitsWhatOthersMiss(string cannon, bool hits)
    {
        using var field = new Skirmish();
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(Rows.FirstPlaneCode, new Vector3(0f, 1500f, 0f), Quaternion.Identity, "") { CannonId = cannon }, true);
        field.Run(0.1f);
        UnitWrap enemy = field.AddStill(6, Camps.Red, default);
        float hp = enemy.unitAction.unitProperty.Hp;
        Skirmish.Order(static now => now with { Cannon = true });
        field.Run(1.5f, () =>
        {
            enemy.Object.Position = field.Player!.Object.ToWorld(new Vector3(41f, 0f, 200f));
            return true;
        });
        Assert.Equal(hits, !enemy.Exists() || enemy.unitAction.unitProperty.Hp < hp);
    }
}
