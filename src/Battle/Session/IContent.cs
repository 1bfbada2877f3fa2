namespace Saltwing.Battle;

/// <summary>Registers scenes, templates or windows by name. Each session finds all classes of this kind and calls them once when it begins, so that
/// each folder registers its own content. Nothing may be built here.</summary>
public interface IContent
{
    void Register(Session session);
}
