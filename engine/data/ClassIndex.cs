using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vantor.Engine;

/// <summary>
/// An index of classes by name and by base type. It is read from the assemblies' metadata, because loading thousands of classes would slow down every
/// start.
/// </summary>
sealed class ClassIndex
{
    /// <summary>A class that is loaded when it is asked for. Entries are compared by reference, because another thread may load one at any time.</summary>
    public sealed class Entry(string name, string fullName, Assembly assembly, int token)
    {
        public string Name => name;
        public string FullName => fullName;
        public Type Type => type ??= assembly.ManifestModule.ResolveType(token);
        Type? type;
    }

    readonly Dictionary<string, List<Entry>> byName = [];

    // The classes that derive directly from a class or interface, by the full name of that base.
    readonly Dictionary<string, List<Entry>> derived = [];

    public ClassIndex(List<Assembly> assemblies)
    {
        foreach (var assembly in assemblies)
            Read(assembly);
    }

    public List<Entry> All { get; } = [];

    /// <summary>Finds the classes with that name: a short name, a full name, or `Outer.Nested`.</summary>
    public List<Entry>? Find(string name) => byName.GetValueOrDefault(name);

    public bool HasDerived(Type type) => derived.ContainsKey(KeyOf(type));

    /// <summary>Returns all classes that derive from a class or implement an interface, directly or indirectly.</summary>
    public List<Entry> Derived(Type type)
    {
        var found = new HashSet<Entry>();
        Gather(KeyOf(type));
        return [.. found];

        void Gather(string name)
        {
            foreach (var entry in derived.GetValueOrDefault(name) ?? [])
                if (found.Add(entry))
                    Gather(entry.FullName);
        }
    }

    static string KeyOf(Type type) => (type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!.Replace('+', '.');

    unsafe void Read(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out byte* start, out int length))
            return;
        var reader = new MetadataReader(start, length);
        // Most classes share their base and their interfaces with others.
        var names = new Dictionary<EntityHandle, string>();
        byName.EnsureCapacity(byName.Count + 2 * reader.TypeDefinitions.Count);
        foreach (var handle in reader.TypeDefinitions)
        {
            var definition = reader.GetTypeDefinition(handle);
            if (reader.StringComparer.StartsWith(definition.Name, "<"))
                continue;
            var name = reader.GetString(definition.Name);
            var entry = new Entry(name, FullName(handle), assembly, MetadataTokens.GetToken(handle));
            All.Add(entry);
            Add(byName, name, entry);
            if (entry.FullName != name)
                Add(byName, entry.FullName, entry);
            if (definition.IsNested)
                Add(byName, $"{reader.GetString(reader.GetTypeDefinition(definition.GetDeclaringType()).Name)}.{name}", entry);
            if (!definition.BaseType.IsNil)
                Add(derived, FullName(definition.BaseType), entry);
            foreach (var offered in definition.GetInterfaceImplementations())
                Add(derived, FullName(reader.GetInterfaceImplementation(offered).Interface), entry);
        }

        string FullName(EntityHandle type) => names.TryGetValue(type, out var known) ? known : names[type] = NameOf(reader, type);
    }

    static void Add(Dictionary<string, List<Entry>> index, string name, Entry entry)
    {
        if (!index.TryGetValue(name, out var entries))
            index[name] = entries = [];
        entries.Add(entry);
    }

    static string NameOf(MetadataReader reader, EntityHandle handle)
    {
        switch (handle.Kind)
        {
            case HandleKind.TypeDefinition:
                var definition = reader.GetTypeDefinition((TypeDefinitionHandle)handle);
                return Joined(definition.IsNested ? NameOf(reader, definition.GetDeclaringType()) : reader.GetString(definition.Namespace), reader.GetString(definition.Name));
            case HandleKind.TypeReference:
                var reference = reader.GetTypeReference((TypeReferenceHandle)handle);
                bool isNested = reference.ResolutionScope.Kind == HandleKind.TypeReference;
                return Joined(isNested ? NameOf(reader, reference.ResolutionScope) : reader.GetString(reference.Namespace), reader.GetString(reference.Name));
            default:
                // The base is a generic instance. Its signature names the generic class after two marker bytes.
                var signature = reader.GetBlobReader(reader.GetTypeSpecification((TypeSpecificationHandle)handle).Signature);
                signature.Offset = 2;
                return NameOf(reader, signature.ReadTypeHandle());
        }
    }

    static string Joined(string owner, string name) => owner.Length == 0 ? name : $"{owner}.{name}";
}
