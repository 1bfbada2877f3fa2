namespace Saltwing.Game;

enum RingLane { Left, Right, Foot }

/// <summary>Where an arrow stands on the <see cref="ArrowRing"/>: degrees from the top on an arc, or pixels from the middle at the foot.</summary>
sealed class RingPlace
{
    const float MoveTime = 0.22f;

    float speed;

    public RingLane Lane { get; private set; }

    /// <summary>Where it belongs if it were alone.</summary>
    public float Wish { get; set; }

    /// <summary>Where there is room for it.</summary>
    public float Target { get; set; }

    public float At { get; private set; }

    /// <summary>Its place among those of the same lane, counted from the top or the left.</summary>
    public int Rank { get; set; }

    /// <summary>It belongs to another lane, and fades.</summary>
    public bool Leaving { get; set; }

    public bool IsNew => Rank == int.MaxValue;

    public void Begin(RingLane lane) => (Lane, Rank, Leaving, speed, At) = (lane, int.MaxValue, false, 0f, float.NaN);

    public void Move(float dt, float fastest) => At = float.IsNaN(At) ? Target : Smooth.Damp(At, Target, ref speed, MoveTime, dt, fastest);
}
