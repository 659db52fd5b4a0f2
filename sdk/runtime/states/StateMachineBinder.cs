using System.Reflection;

namespace Vantor.SDK.States;

/// <summary>Maps the keys of conditions to methods of the owner.</summary>
public class StateMachineBinder
{
    [Stored] List<Bind> list = [];
    Dictionary<string, Bind> index;

    /// <summary>Calls the method for the key; null for a key without one.</summary>
    internal object Call(object owner, string key)
    {
        if (index == null)
        {
            index = [];
            foreach (var bind in list)
                if (!string.IsNullOrWhiteSpace(bind.key))
                    index.Add(bind.key, bind);
        }
        return owner == null ? null : index.GetOrDefault(key)?.Call(owner);
    }

    public class Bind
    {
        public string key = "";

        [Description("a public method without arguments")]
        public string methodName = "";
        MethodInfo method;

        internal object Call(object owner)
        {
            method ??= owner.GetType().GetMethod(methodName, [])
                ?? throw new MissingMethodException($"{owner.GetType().Name} has no public method '{methodName}' without arguments, which a state machine calls for '{key}'.");
            return method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
    }
}
