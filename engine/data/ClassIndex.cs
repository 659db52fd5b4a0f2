using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vantor.Engine;

/// <summary>
/// The classes of some assemblies by name and by what they derive from, read from the assemblies' own tables: loading
/// thousands of classes only to look at them would delay every start.
/// </summary>
sealed class ClassIndex
{
    /// <summary>A class that is loaded when it is asked for.</summary>
    public sealed record Entry(string Name, string FullName, Assembly Assembly, int Token)
    {
        public Type Type => type ??= Assembly.ManifestModule.ResolveType(Token);
        Type? type;
    }

    readonly Dictionary<string, List<Entry>> byName = [];

    // By full name of a class or interface: what names it directly as its base.
    readonly Dictionary<string, List<Entry>> derived = [];

    public ClassIndex(List<Assembly> assemblies)
    {
        foreach (var assembly in assemblies)
            Read(assembly);
    }

    public List<Entry> All { get; } = [];

    /// <summary>The classes of that name, which may be short, full, or that of a nested class with its owner's.</summary>
    public List<Entry>? Find(string name) => byName.GetValueOrDefault(name);

    public bool HasDerived(Type type) => derived.ContainsKey(KeyOf(type));

    /// <summary>All that derive from a class or offer an interface, at any distance.</summary>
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
        foreach (var handle in reader.TypeDefinitions)
        {
            var definition = reader.GetTypeDefinition(handle);
            var name = reader.GetString(definition.Name);
            if (name[0] == '<')
                continue;
            var entry = new Entry(name, NameOf(reader, handle), assembly, MetadataTokens.GetToken(handle));
            All.Add(entry);
            Add(byName, name, entry);
            if (entry.FullName != name)
                Add(byName, entry.FullName, entry);
            if (definition.IsNested)
                Add(byName, $"{reader.GetString(reader.GetTypeDefinition(definition.GetDeclaringType()).Name)}.{name}", entry);
            if (!definition.BaseType.IsNil)
                Add(derived, NameOf(reader, definition.BaseType), entry);
            foreach (var offered in definition.GetInterfaceImplementations())
                Add(derived, NameOf(reader, reader.GetInterfaceImplementation(offered).Interface), entry);
        }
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
                // A generic class with its arguments: after two marks the signature names the class itself.
                var signature = reader.GetBlobReader(reader.GetTypeSpecification((TypeSpecificationHandle)handle).Signature);
                signature.Offset = 2;
                return NameOf(reader, signature.ReadTypeHandle());
        }
    }

    static string Joined(string owner, string name) => owner.Length == 0 ? name : $"{owner}.{name}";
}
