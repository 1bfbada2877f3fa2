using Saltwing.Engine.Ui;

namespace Saltwing.Game.FightPage;

/// <summary>Strip at the upper edge of the screen that shows the heading.</summary>
partial class Compass
{
    const float PixelsPerDegree = 4.2f, TopOfText = 15f;
    const int Step = 5, Named = 15;

    /// <summary>Half the width of a name on the strip. Names fade out before the edge, because speed and height stand right beside it.</summary>
    const float Margin = 13f;

    static readonly string[] names = [.. Enumerable.Range(0, 360 / Named).Select(i => (i * Named) switch
    {
        0 => "N", 45 => "NE", 90 => "E", 135 => "SE", 180 => "S", 225 => "SW", 270 => "W", 315 => "NW",
        var degrees => degrees.ToString("000", CultureInfo.InvariantCulture),
    })];

    static readonly TextStyle letters = Palette.TextStyleOf("hudnote") with { Size = 12f };

    /// <summary>Degrees clockwise from north.</summary>
    public float Heading { get; set; }

    protected override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        float half = Width / 2f;
        int first = (int)MathF.Ceiling((Heading - half / PixelsPerDegree) / Step) * Step;
        for (int degrees = first; ; degrees += Step)
        {
            float x = half + (degrees - Heading) * PixelsPerDegree;
            if (x > Width)
                return;
            float seen = Smooth.InverseLerp(half - Margin, half * 0.2f, MathF.Abs(x - half));
            bool named = degrees % Named == 0;
            Colour ink = letters.Colour.Fade(seen * 0.9f);
            float high = named ? 9f : 5f;
            canvas.Fill([new(x, 28f - high), new(x + 1f, 28f - high), new(x + 1f, 28f), new(x, 28f)], [ink]);
            if (!named)
                continue;
            string name = names[(degrees % 360 + 360) % 360 / Named];
            float width = Root.Measure.Width(name, letters.Size, letters.Weight, letters.EqualDigits);
            canvas.Text(name, new Vector2(x - width / 2f, TopOfText), letters with { Colour = ink });
        }
    }
}
