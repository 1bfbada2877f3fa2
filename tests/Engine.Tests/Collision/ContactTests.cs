/*
 * Checks which contacts a collision pass tells, to whom and in what order. Thing places a
 * collider, Listen adds a Listener to its object, and Pass runs one pass and returns the lines
 * that the listeners wrote into the shared list told. A collider's way is the stretch between its
 * places at two passes, so most tests run one pass to fix the starting places, then move things
 * and pass again.
 */
using System.Numerics;

namespace Saltwing.Engine.Tests;

public sealed class ContactTests : IDisposable
{
    readonly World world = new(new WorldOptions { AssetFolder = Path.GetTempPath() });
    readonly List<string> told = [];

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Writes a line for each call it gets. A contact between two things that both have a listener
    /// gives two lines, and one listener gives one.
    /// </summary>
    sealed class Listener(List<string> told) : Component
    {
        /// <summary>
        /// Called in the middle of the pass, so a test can move or switch off a collider while
        /// other contacts are still to be told.
        /// </summary>
        public Action<Contact>? Entered;
        public Contact Last;

        protected internal override void OnContactEnter(in Contact contact)
        {
            told.Add($"{Object.Name} enters {contact.Other.Object.Name}");
            Last = contact;
            Entered?.Invoke(contact);
        }

        protected internal override void OnContactStay(in Contact contact) =>
            told.Add($"{Object.Name} stays in {contact.Other.Object.Name}");

        protected internal override void OnContactLeave(Collider other) =>
            told.Add($"{Object.Name} leaves {other.Object.Name}");
    }

    /// <summary>
    /// The object is not handed to the world, yet world.Collision finds it. So the world must exist
    /// before the first call.
    /// </summary>
    Collider Thing(string name, Vector3 place, Vector3 size, ColliderShape shape = ColliderShape.Box) =>
        new SceneObject(name) { Position = place }.Add(new Collider { Size = size, Shape = shape });

    Listener Listen(Collider c) => c.Object.Add(new Listener(told));

    /// <summary>
    /// Returns the shared list itself, not a copy. The next call empties it, so a result must be
    /// checked before that.
    /// </summary>
    List<string> Pass()
    {
        told.Clear();
        world.Collision.Pass();
        return told;
    }

    [Fact]
    public void AFastRoundMeetsShieldAndHullInOrderAndStopsAtTheTouch()
    {
        Collider hull = Thing("hull", new Vector3(500, 0, 0), new Vector3(10));
        Collider shield = Thing("shield", new Vector3(500, 0, 0), new Vector3(60), ColliderShape.Sphere);
        Collider round = Thing("round", Vector3.Zero, new Vector3(2));
        Listen(hull);
        Listen(shield);
        Listener seen = Listen(round);
        Assert.Equal(["hull enters shield", "shield enters hull"], Pass().Order());
        round.Object.Position = new Vector3(1000, 0, 0);
        // Puts the round back to the touch at the shield and then at the hull. Moving it during
        // the pass does not cut its flight short, so the hull is still told.
        seen.Entered = c => round.Object.Position = c.OwnPosition;
        Assert.Equal(["shield enters round", "round enters shield", "hull enters round", "round enters hull"],
            Pass().Where(t => t.Contains("round")));
        // The near side of the hull lies at 500 − 5 = 495. The round reaches 1 from its centre, so
        // it stands at 494 when they touch. The hull is met last, so Last holds its contact, and
        // the normal points back towards the round.
        Assert.Equal(494f, seen.Last.OwnPosition.X, 0.01f);
        Assert.Equal(495f, seen.Last.Point.X, 0.01f);
        Assert.Equal(-1f, seen.Last.Normal.X, 0.001f);
        // moving back to the place of the contact must not count as another flight through both
        Assert.Equal(["hull stays in round", "round stays in hull", "round stays in shield", "shield stays in round"],
            Pass().Where(t => t.Contains("round")).Order());
    }

    [Fact]
    public void ARoundThatIsSwitchedOffByTheShieldHurtsNothingBehindIt()
    {
        Collider shield = Thing("shield", new Vector3(0, 0, 100), new Vector3(20));
        Collider hull = Thing("hull", new Vector3(0, 0, 200), new Vector3(20));
        Collider round = Thing("round", Vector3.Zero, Vector3.One);
        Listen(hull);
        Listen(round);
        Listen(shield).Entered = c => c.Other.Enabled = false;
        Pass();
        round.Object.Position = new Vector3(0, 0, 400);
        // The shield is told first and switches the round off. After that neither the round's own
        // entry nor the hull behind is told.
        Assert.Equal(["shield enters round"], Pass());
    }

    [Fact]
    public void ARoundFromThePoolIsANewRound()
    {
        Collider ship = Thing("ship", Vector3.Zero, new Vector3(50));
        Collider round = Thing("round", new Vector3(0, 20_000, 0), Vector3.One);
        Listen(ship);
        // enabled at its old place and then moved: it has not passed through the ship
        Pass();
        round.Enabled = false;
        round.Enabled = true;
        // Switching off and on forgets the old place. Otherwise the way from 20,000 down to −100
        // would lead through the ship, which reaches from −25 to 25.
        round.Object.Position = new Vector3(0, -100, 0);
        Assert.Empty(Pass());
        round.Object.Position = Vector3.Zero;
        Assert.Equal(["ship enters round"], Pass());
        Assert.Equal(["ship stays in round"], Pass());
        // A contact that ends by switching off is dropped without a leave. Switched on again, the
        // round enters anew, even if no pass ran in between.
        round.Enabled = false;
        Assert.Empty(Pass());
        round.Enabled = true;
        Assert.Equal(["ship enters round"], Pass());
        round.Enabled = false;
        round.Enabled = true;
        Assert.Equal(["ship enters round"], Pass());
        round.Object.Position = new Vector3(0, 500, 0);
        // The way from 0 to 500 starts inside the ship, so this pass still counts as touching. The
        // leave comes with the next pass, when the round stands still outside.
        Assert.Equal(["ship stays in round"], Pass());
        Assert.Equal(["ship leaves round"], Pass());
        Assert.Empty(Pass());
        round.Object.Position = new Vector3(0, -500, 0);
        // Without Jump the way from 500 to −500 would cross the ship.
        round.Jump();
        Assert.Empty(Pass());
    }

    [Fact]
    public void TwoThatFlyThroughEachOtherTouch()
    {
        Collider a = Thing("a", new Vector3(-300, 0, 0), Vector3.One);
        Collider b = Thing("b", new Vector3(300, 0, 0), Vector3.One);
        Listen(a);
        Pass();
        (a.Object.Position, b.Object.Position) = (b.Object.Position, a.Object.Position);
        // Neither touches the other at the start or the end. The contact lies halfway, where their
        // ways of 600 units cross.
        Assert.Equal(["a enters b"], Pass());
        // one flies behind the other in the same direction: their paths overlap, but they never touch
        (a.Object.Position, b.Object.Position) = (Vector3.Zero, new Vector3(0, 0, 10));
        a.Jump();
        b.Jump();
        Pass();
        (a.Object.Position, b.Object.Position) = (new Vector3(0, 0, 400), new Vector3(0, 0, 410));
        // Both move 400 along the same axis, so they stay 10 apart all the time, although each
        // passes over places where the other has been.
        Assert.Empty(Pass());
    }

    [Fact]
    public void APlaneDoesNotCrashIntoItsOwnWing()
    {
        Collider hull = Thing("hull", Vector3.Zero, new Vector3(10));
        Collider wing = Thing("wing", Vector3.Zero, new Vector3(10));
        Listen(wing);
        wing.Object.SetParent(hull.Object);
        Assert.Empty(Pass());
        // Both have stood in the same place all along. Only the tie to the parent kept them
        // silent, so the contact begins without any movement.
        wing.Object.SetParent(null);
        Assert.Equal(["wing enters hull"], Pass());
    }

    [Fact]
    public void LayersAndTriggersDecideWhoIsTold()
    {
        // The mask has each bit set but 18, so layer 17 meets all layers except that one. Setting
        // it on one side is enough for the pair.
        world.Collision.SetMeets(17, ~(1 << 18));
        Collider ship = Thing("ship", Vector3.Zero, new Vector3(10));
        Collider round = Thing("round", Vector3.Zero, Vector3.One);
        Listen(ship);
        (ship.Object.Layer, round.Object.Layer) = (18, 17);
        Assert.Empty(Pass());
        ship.Object.Layer = 10;
        Assert.Equal(["ship enters round"], Pass());
        ship.Trigger = round.Trigger = false;
        // Two colliders that are both no triggers are not told of each other. The contact that was
        // running ends with a leave, though nothing has moved.
        Assert.Equal(["ship leaves round"], Pass());
    }

    [Fact]
    public void WaterAndGroundAreMetFromAboveOnly()
    {
        Collider water = Thing("water", Vector3.Zero, Vector3.One, ColliderShape.Water);
        // 100 cells over 1000 units make cells of 10. The height is still −50 at x = 100 and is
        // 200 at x = 110.
        Collider ground = new SceneObject("ground").Add(new Collider
        {
            Terrain = TerrainSurface.Measure(new Vector2(-500), 1000, 100, (x, _) => x > 100 ? 200 : -50),
        });
        Collider torpedo = Thing("torpedo", new Vector3(-100, -30, 0), new Vector3(1, 1, 5));
        Collider missile = Thing("missile", new Vector3(0, 100, 20), new Vector3(3, 3, 10));
        // Its lower side is at 201 − 3 = 198, below the ground at 200, but its centre is above. No
        // contact is expected, neither standing nor driving.
        Collider tank = Thing("tank", new Vector3(300, 201, 0), new Vector3(6));
        Listen(water);
        Listen(ground);
        // The torpedo already lies under water. That is no contact, and neither is its way up to
        // 30 afterwards.
        Assert.Empty(Pass());
        torpedo.Object.Position = new Vector3(-100, 30, 0);
        tank.Object.Position = new Vector3(310, 201, 0);
        missile.Object.Position = new Vector3(300, 100, 20);
        // the slope of the last cell before 110 rises from −50 to 200
        Assert.Equal(["ground enters missile"], Pass());
        missile.Object.Position = new Vector3(0, 100, 20);
        missile.Jump();
        torpedo.Object.Position = new Vector3(-100, -10, 0);
        Pass();
        missile.Object.Position = new Vector3(0, -20, 20);
        Assert.Contains("water enters missile", Pass());
        // The missile ends at −20, under the water but above the ground at −50.
        Assert.DoesNotContain("ground enters missile", told);
        Assert.Equal(["water stays in missile", "water stays in torpedo"], Pass().Order());
    }

    [Fact]
    public void ASupplyDropWithoutHeightStillArrives()
    {
        Collider yard = Thing("yard", Vector3.Zero, new Vector3(40, 10, 40));
        // One side is negative and the height is zero. It must still meet the yard, whose top is
        // at 5, when it falls from 200 to 0.
        Collider drop = Thing("drop", new Vector3(5, 200, 5), new Vector3(-100, 0, 100));
        Listen(yard);
        Pass();
        drop.Object.Position = new Vector3(5, 0, 5);
        Assert.Equal(["yard enters drop"], Pass());
    }
}
