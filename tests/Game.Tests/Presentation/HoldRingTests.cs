/*
 * Lets a player hold a stronghold for a while and checks the specks that its HoldRing draws: they
 * lie on the edge of the zone, their colours show the share taken, and they vanish with the fort.
 */
namespace Saltwing.Game.Tests;

public sealed class HoldRingTests
{
    [Fact]
    public void TheRingShowsWhereAPlaceIsTakenAndHowMuchOfIt()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 400f, 0f));
        SceneObject fort = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Stronghold, grade = 1, position = new Vector3(0f, 1f, 0f),
        })!;
        StrongholdUnitAction place = fort.Get<StrongholdUnitAction>()!;
        // A quarter of MaxHp serves as the time in seconds, which should take 25% of the place.
        // The callback keeps the player inside, at 0.9 of the radius.
        battle.Run(place.unitProperty.MaxHp / 4f, () =>
        {
            battle.Player!.Position = new Vector3(place.ZoneRadius * 0.9f, 400f, 0f);
            return true;
        });
        List<Speck> ring = Look(fort);
        Assert.All(ring, piece => Assert.Equal(place.ZoneRadius, new Vector2(piece.Position.X, piece.Position.Z).Length(), 1f));
        // The first piece has the colour of the taken part, so counting its colour gives that
        // share.
        Assert.Equal(0.25f, ring.Count(piece => piece.Colour == ring[0].Colour) / (float)ring.Count, 0.03f);
        fort.Get<UnitWrap>()!.Damage("", 1e6f, DamageSource.Clear, false);
        Assert.Empty(Look(fort));
    }

    static List<Speck> Look(SceneObject fort)
    {
        var ring = new List<Speck>();
        fort.Get<HoldRing>()!.Add(ring, BattleCamMgr.Instance.CurrentCamera);
        return ring;
    }
}
