namespace Saltwing.Game;

/// <summary>Scenery of mission 19: the river rises in the old harbour during the last wave.</summary>
public sealed class Mission19Film : MissionFilm
{
    public const int Mission = 19;

    const int LastHunt = 3;

    const float Height = 0.8f, Seconds = 45f;

    protected override void OnAwake()
    {
        RisingSea sea = RisingSea.Add();
        this.Listen<WaveBegan>(wave =>
        {
            if (wave.Wave == LastHunt)
                sea.Rise(Height, Seconds);
        });
    }
}
