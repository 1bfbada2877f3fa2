namespace Saltwing.Battle;

/// <summary>A class that makes scenes, templates or windows known by name. Every session finds all of them by itself
/// and asks them once, when it begins; so each folder registers its own things. Nothing may be built here.</summary>
public interface IContent
{
    void Register(Session session);
}
