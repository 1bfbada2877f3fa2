/*
 * Keeps films built from templates under a caller's key, so that they can be prepared hidden and
 * later started or stopped by that key.
 */
namespace Saltwing.Game;

/// <summary>Films of a mission. They are created at its beginning and played by name.</summary>
public sealed class MovieAnimation : MonoSingleton<MovieAnimation>
{
    readonly Dictionary<string, MovieAnimationCom> films = [];

    public MovieAnimationCom? PreInitAnimation(string name, string key)
    {
        // Gives null, and stores nothing, when the template yields no object or one without a
        // film.
        if (Templates.Create(ResPaths.Cutscene + name)?.Get<MovieAnimationCom>() is not { } film)
            return null;
        film.Object.Active = false;
        return films[key] = film;
    }

    public void PlayAnimation(string key)
    {
        if (films.GetValueOrDefault(key) is { } film && film.Exists())
            film.Play();
    }

    public void StopAnimation(string key)
    {
        if (films.GetValueOrDefault(key) is { } film && film.Exists())
            film.Stop();
    }

    public void StopAll()
    {
        foreach (MovieAnimationCom film in films.Values)
        {
            // Stop also closes the shared movie camera, so inactive films are skipped.
            if (film.Exists() && film.Object.Active)
                film.Stop();
        }
    }

    public override void Release() { }
}
