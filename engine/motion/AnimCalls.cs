using System.Reflection;

namespace Vantor.Engine;

/// <summary>Calls the methods that clips name. Each method is looked up once.</summary>
static class AnimCalls
{
    static readonly Dictionary<(Type Owner, AnimEvent Event), Action<object>?> known = [];

    /// <summary>Fires a clip's events between two times, across all loops in between. Events at the clip's very start fire in the first step.</summary>
    public static void Between(SceneObject target, AnimClip? clip, double before, double after)
    {
        if (clip == null || clip.Events.Length == 0 || after <= before)
            return;
        double round = clip.Loop ? Math.Floor(before / clip.Length) * clip.Length : 0;
        do
        {
            foreach (var one in clip.Events)
                if ((one.Time + round > before || (before == 0 && one.Time == 0)) && one.Time + round <= after)
                    Call(target, one);
            round += clip.Length;
        }
        while (clip.Loop && round <= after);
    }

    /// <summary>Calls the method on every component of the object that has it.</summary>
    static void Call(SceneObject target, AnimEvent what)
    {
        bool found = false;
        foreach (var component in target.GetAll<SceneComponent>())
        {
            if (component == null)
                continue;
            if (!known.TryGetValue((component.GetType(), what), out var call))
                known[(component.GetType(), what)] = call = Find(component.GetType(), what);
            if (call == null)
                continue;
            found = true;
            try { call(component); }
            catch (Exception e) { EngineLog.Exception(e, component); }
        }
        if (!found)
            EngineLog.Warning($"An animation of '{target.ObjectName}' calls '{what.Method}{(what.Argument == null ? "" : " " + what.Argument)}', which none of its components has.", target);
    }

    static Action<object>? Find(Type owner, AnimEvent what)
    {
        // The runtime keeps an object for every method that it was ever asked for.
        foreach (MethodInfo method in owner.GetMember(what.Method, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public))
        {
            if (method.ContainsGenericParameters)
                continue;
            var parameters = method.GetParameters();
            if (parameters.Length == 0 && what.Argument == null)
                return target => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, null, null);
            if (parameters.Length != 1 || what.Argument == null || Read(parameters[0].ParameterType, what.Argument) is not { } argument)
                continue;
            object?[] arguments = [argument];
            return target => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        return null;
    }

    static object? Read(Type type, string text)
    {
        if (typeof(EngineObject).IsAssignableFrom(type))
            return AssetStore.Find(type, text, out _);
        try { return TextForms.Read(type, text); }
        catch (FormatException) { return null; }
    }
}
