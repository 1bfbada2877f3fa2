namespace Saltwing.Game;

/// <summary>Where an arrow stands on the <see cref="ArrowLine"/>.</summary>
sealed class RingPlace
{
    const float MoveTime = 0.22f;

    /// <summary>Logical pixels a second: an eye can follow an arrow that is no faster.</summary>
    const float Fastest = 600f;

    float speed;

    public bool OnLeft { get; set; }

    /// <summary>Where it belongs if it were alone.</summary>
    public float Wish { get; set; }

    /// <summary>Where there is room for it.</summary>
    public float Target { get; set; }

    public float At { get; private set; }

    /// <summary>Its place among the others, counted from the left end.</summary>
    public int Rank { get; set; }

    /// <summary>It belongs elsewhere, or nowhere, and fades.</summary>
    public bool Leaving { get; set; }

    public bool IsNew => Rank == int.MaxValue;

    public void Begin() => (Rank, Leaving, speed, At) = (int.MaxValue, false, 0f, float.NaN);

    public void Move(float dt) => At = float.IsNaN(At) ? Target : Smooth.Damp(At, Target, ref speed, MoveTime, dt, Fastest);
}
