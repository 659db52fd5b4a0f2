using System.Reflection;

namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Counts the handlers of everything that outlives a scene: static events, and the events of the services and of the player.</summary>
static class Handlers
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static Dictionary<string, int> Count()
    {
        var counts = new Dictionary<string, int>();
        var types = new[] { typeof(SceneObject), typeof(Player), typeof(Preloader) }.SelectMany(static type => type.Assembly.GetTypes());
        foreach (var type in types.SelectMany(WithBases).Distinct().Where(static type => !type.ContainsGenericParameters))
            Add(type, null);
        foreach (var component in Player.Current.Transform.Parent.SceneObject.GetAllBelow<SceneComponent>(true))
            foreach (var type in WithBases(component.GetType()))
                Add(type, component);
        return counts;

        void Add(Type type, object owner)
        {
            // The compiler's own classes hold cached lambdas, which are no handlers.
            if (type.Name.StartsWith('<'))
                return;
            foreach (var field in type.GetFields(Declared | (owner == null ? BindingFlags.Static : BindingFlags.Instance)))
                if (field.FieldType.IsSubclassOf(typeof(Delegate)) && field.GetValue(owner) is Delegate handlers)
                    foreach (var handler in handlers.GetInvocationList())
                    {
                        var name = $"{type.Name}.{field.Name}: {handler.Method.DeclaringType?.Name}.{handler.Method.Name}";
                        counts[name] = counts.GetValueOrDefault(name) + 1;
                    }
        }
    }

    static IEnumerable<Type> WithBases(Type type) => type == null ? [] : WithBases(type.BaseType).Append(type);
}
