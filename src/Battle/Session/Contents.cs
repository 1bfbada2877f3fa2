/*
 * Creates one instance of each concrete IContent class per assembly and caches the array, so
 * sessions share these objects; each class needs a public parameterless constructor.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Saltwing.Battle;

/// <summary>Finds the <see cref="IContent"/> classes of a project.</summary>
static class Contents
{
    static readonly ConcurrentDictionary<Assembly, IContent[]> known = new();

    public static IContent[] Of(Assembly project) => known.GetOrAdd(project, static p =>
        [.. p.GetTypes().Where(static t => t is { IsClass: true, IsAbstract: false }
            && typeof(IContent).IsAssignableFrom(t)).Select(static t => (IContent)Activator.CreateInstance(t)!)]);
}
