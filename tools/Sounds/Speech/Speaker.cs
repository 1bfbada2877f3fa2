namespace Saltwing.Sounds;

/// <param name="Hertz">middle of the voice</param>
/// <param name="Throat">1 for a grown man, about 1.16 for a woman: a shorter throat rings higher</param>
/// <param name="Pace">1 is calm</param>
/// <param name="Melody">how far the voice moves from its middle; 0 drones</param>
/// <param name="Breath">air that escapes beside the voice</param>
sealed record Speaker(double Hertz, double Throat, double Pace, double Melody = 1, double Breath = 0.03, int Seed = 1);
