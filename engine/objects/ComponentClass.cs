/*
 * Builds one record per component class and keeps it, so that type attributes and metadata are not
 * read again for each instance. SceneComponent's constructor fetches the record through Of, and
 * Activation sorts by its Order. Building a record first fetches that of the base class, up to
 * SceneComponent, and adds the callbacks the class itself overrides.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vantor.Engine;

/// <summary>What the engine knows of a component class: its order, its needs and which callbacks it overrides.</summary>
sealed class ComponentClass
{
    static readonly ConcurrentDictionary<Type, ComponentClass> known = [];
    /// <summary>
    /// The key keeps the assembly loaded, which matters because a reader points straight into its
    /// memory.
    /// </summary>
    static readonly ConcurrentDictionary<Assembly, MetadataReader> readers = [];

    /// <summary>
    /// Methods are matched by these names, so a member that differs from its method would never be
    /// found.
    /// </summary>
    static readonly (Callbacks, string)[] names = Array.ConvertAll(Enum.GetValues<Callbacks>(), static callback => (callback, callback.ToString()));

    public readonly Type Type;
    public readonly int Order;
    public readonly Type[] Needs;
    public readonly Callbacks Overrides;

    ComponentClass(Type type)
    {
        Type = type;
        Order = type.GetCustomAttribute<UpdateOrderAttribute>()?.Order ?? 0;
        var needs = new List<Type>();
        foreach (var attribute in type.GetCustomAttributes<NeedsAttribute>())
            needs.AddRange(attribute.Types);
        Needs = needs.ToArray();
        // SceneComponent ends the recursion with no flags. A class that overrides WhenStarted (1),
        // derived from one that overrides EveryFrame (2), gets 3.
        if (type != typeof(SceneComponent))
            Overrides = Of(type.BaseType!).Overrides | OverriddenIn(type);
    }

    public static ComponentClass Of(Type type) => known.GetOrAdd(type, static made => new ComponentClass(made));

    public bool Has(Callbacks callback) => (Overrides & callback) != 0;

    /// <summary>Reads the metadata, because reflection would keep objects for some twenty methods of each class.</summary>
    static Callbacks OverriddenIn(Type type)
    {
        var reader = readers.GetOrAdd(type.Assembly, static assembly => Open(assembly));
        var found = default(Callbacks);
        foreach (var handle in reader.GetTypeDefinition((TypeDefinitionHandle)MetadataTokens.Handle(type.MetadataToken)).GetMethods())
        {
            var method = reader.GetMethodDefinition(handle);
            // An override is virtual but takes no new slot; a method declared `new virtual` under
            // a callback's name is skipped.
            if ((method.Attributes & (MethodAttributes.Virtual | MethodAttributes.NewSlot)) != MethodAttributes.Virtual)
                continue;
            foreach (var (callback, name) in names)
                if (reader.StringComparer.Equals(method.Name, name))
                    found |= callback;
        }
        return found;
    }

    static unsafe MetadataReader Open(Assembly assembly) =>
        assembly.TryGetRawMetadata(out byte* start, out int length) ? new(start, length)
            : throw new NotSupportedException($"{assembly} has no metadata.");

    public static SceneComponent Make(Type type)
    {
        if (type.IsAbstract || !typeof(SceneComponent).IsAssignableFrom(type))
            throw new ArgumentException($"{type} cannot be added to a scene object: it is not a concrete component class.");
        // The parameterless constructor may be private; without one this throws.
        return (SceneComponent)Activator.CreateInstance(type, nonPublic: true)!;
    }
}
