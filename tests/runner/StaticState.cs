using System.Reflection;
using System.Runtime.CompilerServices;

namespace Cloverfold.Tests;

/// <summary>
/// What the static fields of the game and of a test class hold before the first test, with all objects and arrays that they lead to. Putting it
/// back is like starting a new process. Objects of libraries are not followed, except collections. Each kind of a generic class has static fields of
/// its own. They are found when another class names that kind in its base.
/// </summary>
sealed class StaticState
{
    const BindingFlags OwnFields = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly HashSet<Assembly> game = [.. GameAssemblies.All, typeof(StaticState).Assembly];
    readonly HashSet<object> known = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<Type, List<FieldInfo>> fieldsByType = [];
    readonly List<(FieldInfo Field, object Owner, object Value)> fields = [];
    readonly List<(Array Array, Array Copy)> arrays = [];

    internal StaticState(Type testClass)
    {
        var types = new HashSet<Type>();
        foreach (var assembly in game)
            foreach (var type in assembly.GetTypes())
                if (!IsOfOtherTests(type, testClass))
                    Add(type);
        foreach (var type in types)
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var type in types)
            foreach (var field in type.GetFields(OwnFields))
                if (field.IsStatic && !field.IsLiteral)
                    Remember(field, null);

        void Add(Type type)
        {
            if (type == null || !game.Contains(type.Assembly) || type.ContainsGenericParameters || type.Name[0] == '<' || !types.Add(type))
                return;
            Add(type.BaseType);
            Array.ForEach(type.GenericTypeArguments, Add);
        }
    }

    internal void PutBack()
    {
        foreach (var (field, owner, value) in fields)
            field.SetValue(owner, value);
        foreach (var (array, copy) in arrays)
            Array.Copy(copy, array, copy.Length);
    }

    static bool IsOfOtherTests(Type type, Type testClass) =>
        type.FullName!.Split('+')[0] is var outermost && outermost.EndsWith("Tests") && outermost != testClass.FullName;

    void Remember(FieldInfo field, object owner)
    {
        var value = field.GetValue(owner);
        if (!field.IsStatic || !field.IsInitOnly)
            fields.Add((field, owner, value));
        Follow(value);
    }

    void Follow(object value)
    {
        var type = value?.GetType();
        if (type == null || type.IsPrimitive || type.IsEnum || !known.Add(value))
            return;
        if (value is Delegate call)
            foreach (var each in call.GetInvocationList())
                Follow(each.Target);
        else if (value is Array array)
        {
            arrays.Add((array, (Array)array.Clone()));
            if (!type.GetElementType()!.IsPrimitive)
                foreach (var item in array)
                    Follow(item);
        }
        else if (type.IsValueType)
            FieldsOf(type).ForEach(field => Follow(field.GetValue(value)));
        else if (game.Contains(type.Assembly) || type.Namespace!.StartsWith("System.Collections"))
            FieldsOf(type).ForEach(field => Remember(field, value));
    }

    List<FieldInfo> FieldsOf(Type type)
    {
        if (!fieldsByType.TryGetValue(type, out var found))
        {
            found = fieldsByType[type] = [];
            for (var each = type; each != null; each = each.BaseType)
                found.AddRange(Array.FindAll(each.GetFields(OwnFields), static field => !field.IsStatic));
        }
        return found;
    }
}
