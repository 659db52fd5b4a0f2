using System.Collections.Concurrent;
using System.Reflection;

namespace Vantor.Engine;

/// <summary>What the engine knows of a component class: its order, its needs and which callbacks it overrides.</summary>
sealed class ComponentClass
{
    static readonly ConcurrentDictionary<Type, ComponentClass> known = [];

    public readonly Type Type;
    public readonly int Order;
    public readonly Type[] Needs;
    public readonly Callbacks Overrides;

    ComponentClass(Type type)
    {
        Type = type;
        Order = type.GetCustomAttribute<UpdateOrderAttribute>()?.Order ?? 0;
        var needs = new List<Type>();
        foreach (var attribute in type.GetCustomAttributes<NeedsAttribute>()) needs.AddRange(attribute.Types);
        Needs = needs.ToArray();
        foreach (var callback in Enum.GetValues<Callbacks>())
        {
            var method = type.GetMethod(callback.ToString(), BindingFlags.Instance | BindingFlags.NonPublic);
            if (method is not null && method.DeclaringType != typeof(SceneComponent)) Overrides |= callback;
        }
    }

    public static ComponentClass Of(Type type) => known.GetOrAdd(type, static made => new ComponentClass(made));

    public bool Has(Callbacks callback) => (Overrides & callback) != 0;

    public static SceneComponent Make(Type type)
    {
        if (type.IsAbstract || !typeof(SceneComponent).IsAssignableFrom(type))
            throw new ArgumentException($"{type} cannot be added to a scene object: it is not a concrete component class.");
        return (SceneComponent)Activator.CreateInstance(type, nonPublic: true)!;
    }
}
