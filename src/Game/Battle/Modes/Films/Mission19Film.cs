using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery of mission 19: the river rises in the old harbour during the last wave, and the last vehicle of the convoy carries the Admiral's
/// flag.</summary>
public sealed class Mission19Film : MissionFilm
{
    public const int Mission = 19;

    const int LastHunt = 3;

    /// <summary>Row of the vehicle with the flag.</summary>
    const int Flagship = 19054;

    const float Height = 0.8f, Seconds = 45f;

    SceneObject? flag;

    protected override void OnAwake()
    {
        RisingSea sea = RisingSea.Add();
        this.Listen<WaveBegan>(wave =>
        {
            if (wave.Wave == LastHunt)
                sea.Rise(Height, Seconds);
        });
    }

    protected override void OnUpdate()
    {
        if (flag is null && FightUnitsInfo.Instance.enemyUnitMangerList.Find(static enemy => enemy.unitAction.combatId == Flagship) is { } last)
            flag = Raise(last.Object.GetBelow<Remains>()!.Object);
    }

    static SceneObject Raise(SceneObject vehicle)
    {
        SceneObject cloth = Kit.Once("convoy flag", static () => Kit.Make("Convoy flag", 1f, static m => m.Flag(0f, 0f, 7f, Yard.Red))).Place(vehicle);
        cloth.LocalPosition = new Vector3(0f, 2.6f, -4.4f);
        return cloth;
    }
}
