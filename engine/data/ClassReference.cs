/*
 * Builds a Markdown page by reflection over the classes that can be stored. Write takes the
 * components and the assets, lets ValueClasses follow their field types to the plain classes they
 * can hold, and turns each group into a section. Defaults are read from a new instance of each
 * class, so a class that can't be created on its own would stop the page.
 */
using System.Reflection;

namespace Vantor.Engine;

/// <summary>Writes the page for those who make content: every class that a text can name, with its fields, defaults and descriptions.</summary>
public static class ClassReference
{
    /// <summary>Returns the page as Markdown.</summary>
    public static string Write()
    {
        var components = StoredClasses.Derived(typeof(SceneComponent), withBases: true);
        var assets = StoredClasses.Derived(typeof(DataAsset), withBases: true);
        var page = new StringBuilder("# Classes for content\n\n`./play --reference` prints this page. A class also has the fields of the class that it is based on.\n");
        WriteSection(page, "Components", components);
        WriteSection(page, "Assets", assets);
        WriteSection(page, "Values of their fields", ValueClasses([.. components, .. assets]));
        return page.ToString();
    }

    /// <summary>The plain classes that the fields of these classes can hold, at any depth.</summary>
    static List<Type> ValueClasses(List<Type> owners)
    {
        // The owners count as seen from the start, so a component or asset that is reached through
        // a field isn't listed again among the values. That is also why their fields are visited
        // directly: Visit would turn the owners away.
        var seen = new HashSet<Type>(owners);
        var found = new List<Type>();
        owners.ForEach(VisitFields);
        return found;

        void VisitFields(Type owner)
        {
            if (!owner.ContainsGenericParameters)
                foreach (var field in StoredType.Of(owner).Fields)
                    Visit(field.Type);
        }

        void Visit(Type type)
        {
            type = Nullable.GetUnderlyingType(type) ?? type;
            // The type is marked before its fields are followed, which ends the recursion for
            // classes that refer to each other.
            if (!seen.Add(type))
                return;
            var stored = StoredType.Of(type);
            // Containers are unwrapped one level per call: a Dictionary<string, Foo[]> leads to
            // Foo[] and then to Foo. Key types are not followed.
            if (stored.Item != null)
                Visit(stored.Item);
            if (stored.Kind is not (StoredKind.Plain or StoredKind.Open or StoredKind.Record) || !StoredClasses.IsOwn(type))
                return;
            // An interface gets no entry, but the classes that implement it are still visited
            // below.
            if (!type.IsInterface)
            {
                found.Add(type);
                VisitFields(type);
            }
            // A field can hold any class derived from its type, so those are documented too.
            StoredClasses.Derived(type, withBases: true).ForEach(Visit);
        }
    }

    static void WriteSection(StringBuilder page, string title, List<Type> classes)
    {
        page.Append($"\n## {title}\n");
        // Sorts the caller's list in place. Ordinal comparison gives the same order under every
        // culture.
        classes.Sort(static (one, other) => string.CompareOrdinal(NameOf(one), NameOf(other)));
        foreach (var type in classes)
            if (!type.ContainsGenericParameters)
                WriteClass(page, type);
    }

    static void WriteClass(StringBuilder page, Type type)
    {
        // A generic base has no heading of its own, so its fields are listed here.
        var listedBase = type.BaseType;
        while (listedBase is { IsGenericType: true })
            listedBase = listedBase.BaseType;
        var inherited = listedBase != null && StoredClasses.IsOwn(listedBase) ? StoredType.Of(listedBase).Fields : [];

        page.Append($"\n### {NameOf(type)}\n");
        if (inherited.Length > 0)
            page.Append($"\nBased on {NameOf(listedBase!)}.\n");
        // Inherited attributes are left out, so the note stands only at the class that declares
        // it.
        foreach (var one in type.GetCustomAttributes<DefaultAssetAttribute>(false))
            page.Append($"\nWhen `{one.Field}` is left out, it is the asset of the same name in `{one.Folder}/`.\n");
        // Fields are matched by name, so one that the listed base also has appears only there.
        var fields = Array.FindAll(StoredType.Of(type).Fields, field => !Array.Exists(inherited, other => other.Name == field.Name));
        if (fields.Length == 0)
            return;
        // An abstract class can't be created, so its default column stays empty.
        var example = type.IsAbstract ? null : StoredType.Of(type).New();
        page.Append("\n| Field | Type | Default | Meaning |\n|---|---|---|---|\n");
        foreach (var field in fields)
            page.Append($"| `{field.Name}` | {Describe(field.Type)} | {(example == null ? "" : TextOf(field.Get(example)))} | {field.Description}{(field.Has<MayBeLeftOutAttribute>() ? " (may be left out)" : "")} |\n");
    }

    /// <summary>
    /// Cuts the arity off a generic name and puts outer classes in front: Inner`1 inside Outer
    /// becomes Outer.Inner.
    /// </summary>
    static string NameOf(Type type) => (type.IsNested ? NameOf(type.DeclaringType!) + "." : "") + type.Name.Split('`')[0];

    static string Describe(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        var stored = StoredType.Of(type);
        // Up to 12 names are listed; from 13 on, only the name of the enum is shown.
        if (type.IsEnum)
            return Enum.GetNames(type) is { Length: <= 12 } names ? string.Join(", ", names) : NameOf(type);
        if (stored.Item != null)
            return stored.Key != null ? $"map from {Describe(stored.Key)} to {Describe(stored.Item)}" : $"list of {Describe(stored.Item)}";
        // The test for bool comes first because bool is a primitive too and would otherwise be
        // called a number.
        return type == typeof(bool) ? "flag" : type == typeof(string) ? "text" : type.IsPrimitive ? "number" : NameOf(type);
    }

    /// <summary>
    /// The order of the cases matters: bool and string are IConvertible as well, and a bool would
    /// come out as "True" there. Enums reach that case and give their name. A vector of 1 and 0.5
    /// becomes "1 0.5"; null, lists and other objects give an empty cell.
    /// </summary>
    static string TextOf(object? value) => value switch
    {
        bool flag => flag ? "true" : "false",
        string text => text,
        Vector2 vector => $"{TextOf(vector.X)} {TextOf(vector.Y)}",
        Vector3 vector => $"{TextOf(vector.X)} {TextOf(vector.Y)} {TextOf(vector.Z)}",
        Color color when (Color32)color is var bytes => $"{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}{bytes.A:X2}",
        IConvertible number => number.ToString(CultureInfo.InvariantCulture),
        _ => "",
    };
}
