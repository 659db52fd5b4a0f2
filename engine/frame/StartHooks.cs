/*
 * Collects the marked methods and types of the given assemblies and runs them in a fixed order.
 * The constructor does the searching and sorting, after which Run only picks one phase's hooks
 * from the finished list. GameLoop.Start calls Run twice on one instance, before and after loading
 * the first scene.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.CompilerServices;

namespace Vantor.Engine;

/// <summary>Finds and runs all that is marked with <see cref="AtStartAttribute"/>.</summary>
sealed class StartHooks
{
    readonly List<(AtStartAttribute Mark, string Name, Action Run)> hooks = [];

    public StartHooks(Assembly[] assemblies)
    {
        foreach (var assembly in assemblies)
            Search(assembly);
        // Order -10 runs before 5. Sort is not stable, so equal orders are settled by ordinal
        // name, independent of culture and search order.
        hooks.Sort(static (a, b) => a.Mark.Order != b.Mark.Order ? a.Mark.Order.CompareTo(b.Mark.Order) : string.CompareOrdinal(a.Name, b.Name));
    }

    public void Run(StartPhase phase)
    {
        foreach (var (mark, name, run) in hooks)
        {
            if (mark.Phase != phase)
                continue;
            // A failing hook is logged by name, and the hooks after it still run.
            try { run(); }
            catch (Exception e) { EngineLog.Exception(new InvalidOperationException($"The start hook {name} failed.", e), null); }
        }
    }

    /// <summary>Reads the assembly's attribute metadata directly, because reflection over thousands of methods is slow.</summary>
    unsafe void Search(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out byte* start, out int length))
            return;
        var reader = new MetadataReader(start, length);
        foreach (var handle in reader.CustomAttributes)
        {
            var attribute = reader.GetCustomAttribute(handle);
            if (!IsMark(reader, attribute.Constructor))
                continue;
            // The token is valid in the metadata and the loaded module alike, so only marked
            // members are resolved through reflection.
            int token = MetadataTokens.GetToken(attribute.Parent);
            if (attribute.Parent.Kind == HandleKind.TypeDefinition)
            {
                var type = assembly.ManifestModule.ResolveType(token);
                // For a type the hook is its static constructor, which does not run again if the
                // type was already initialized.
                hooks.Add((type.GetCustomAttribute<AtStartAttribute>()!, type.FullName!, () => RuntimeHelpers.RunClassConstructor(type.TypeHandle)));
            }
            else
            {
                var method = (MethodInfo)assembly.ManifestModule.ResolveMethod(token)!;
                hooks.Add((method.GetCustomAttribute<AtStartAttribute>()!, $"{method.DeclaringType}.{method.Name}", method.CreateDelegate<Action>()));
            }
        }
    }

    static bool IsMark(MetadataReader reader, EntityHandle constructor)
    {
        // The constructor is a member reference if the attribute's class lies in another assembly,
        // and a method definition if it lies in this one.
        EntityHandle type = constructor.Kind switch
        {
            HandleKind.MemberReference => reader.GetMemberReference((MemberReferenceHandle)constructor).Parent,
            HandleKind.MethodDefinition => reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType(),
            _ => default,
        };
        var name = type.Kind switch
        {
            HandleKind.TypeReference => reader.GetTypeReference((TypeReferenceHandle)type).Name,
            HandleKind.TypeDefinition => reader.GetTypeDefinition((TypeDefinitionHandle)type).Name,
            _ => default,
        };
        return !name.IsNil && reader.StringComparer.Equals(name, nameof(AtStartAttribute));
    }
}
