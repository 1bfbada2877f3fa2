using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class LeadTests
{
    /// <summary>Whoever keeps the ring on the mark hits a plane that crosses his way; whoever aims at the plane does not.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void RoundsMeetWhoeverIsAimedAheadOf(bool onTheMark)
    {
        using var cockpit = new Cockpit();
        BattleStage battle = cockpit.Battle;
        UnitWrap target = battle.AddPlane(1, Camps.Red, battle.Player.Position + new Vector3(-300f, 0f, 800f), 90f);
        target.Get<PlaneAICtrl>()!.Destroy();
        float whole = target.unitAction.unitProperty.Hp;
        battle.Run(2.5f, () =>
        {
            target.Object.Position += target.Object.Forward * (target.Speed() * BattleStage.Frame);
            UiObject goal = onTheMark ? cockpit.Page.leadMark : target.unitAction.targetRect!.View;
            Assert.True(cockpit.Page.leadMark.Visible, "there is no mark");
            Vector2 off = goal.LocalToRoot(goal.Size / 2f) - cockpit.Logic.aimCtrl!.Middle;
            // the nose goes where the ring should be, however the plane flies otherwise
            battle.Player.Rotate(new Vector3(off.Y, off.X, 0f) * 0.08f);
            cockpit.Input.Set(Key.Space, off.Length() < 4f);
            return target.Exists();
        });
        Assert.Equal(onTheMark, !target.Exists() || target.unitAction.unitProperty.Hp < whole / 2f);
    }
}
