using System.Reflection;

namespace Vantor.Engine;

/// <summary>A call that designers connected to an event: a public method of a component, an object or an asset.</summary>
public sealed class DesignerCall
{
    const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    [Stored] EngineObject? target;
    [Stored] string method = "";
    [Stored] object? constant;
    [Stored] bool hasConstant;

    MethodInfo? found;
    object?[]? arguments;
    Action? plain;

    public EngineObject? Target => target;
    public string Method => method;

    /// <summary>Creates the call, or returns null and the reason.</summary>
    internal static DesignerCall? Make(EngineObject target, string method, Type? given, DataNode? constant, DataReader reader, string field, out string problem)
    {
        problem = "";
        var call = new DesignerCall { target = target, method = method, hasConstant = constant != null };
        if (call.FindMethod(given) is not { } info)
        {
            var names = new List<string>();
            foreach (var one in target.GetType().GetMethods(Public))
                if (one.GetBaseDefinition().DeclaringType != typeof(object) && one.GetParameters().Length < 2 && !one.Name.StartsWith("get_", StringComparison.Ordinal))
                    names.Add(one.Name.StartsWith("set_", StringComparison.Ordinal) ? one.Name[4..] : one.Name);
            problem = $"{target.GetType().Name} has no method '{method}' that takes {(constant != null ? "a constant" : given != null ? $"nothing or a {given.Name}" : "nothing")}"
                + NearestNames.Hint(method, new HashSet<string>(names));
            return null;
        }
        if (constant != null)
        {
            call.constant = reader.Read(info.GetParameters()[0].ParameterType, constant, null, field);
            if (call.constant == DataReader.Failed)
                return null;
        }
        return call;
    }

    /// <summary>Calls the method with its constant argument, or else with the event's value if the method takes one.</summary>
    internal void Invoke(Type? given, object? value)
    {
        if (target == null)
            return;
        if (found == null)
        {
            found = FindMethod(given);
            if (found == null)
            {
                EngineLog.Error($"{target} has no method '{method}' for this event.", target);
                return;
            }
            if (found.GetParameters().Length > 0)
                arguments = [constant];
            else if (found.ReturnType == typeof(void))
                plain = found.CreateDelegate<Action>(target);
        }
        if (plain != null)
        {
            plain();
            return;
        }
        if (arguments != null && !hasConstant)
            arguments[0] = value;
        // The caller must get the original exception, not a wrapper.
        found.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    /// <summary>Finds a method of that name, or the setter of a property of that name.</summary>
    MethodInfo? FindMethod(Type? given)
    {
        MethodInfo? without = null;
        foreach (var candidate in target!.GetType().GetMethods(Public))
        {
            if ((candidate.Name != method && candidate.Name != "set_" + method) || candidate.ContainsGenericParameters)
                continue;
            var parameters = candidate.GetParameters();
            if (parameters.Length == 1 && (hasConstant || (given != null && parameters[0].ParameterType.IsAssignableFrom(given))))
                return candidate;
            if (parameters.Length == 0 && !hasConstant)
                without = candidate;
        }
        return without;
    }
}
