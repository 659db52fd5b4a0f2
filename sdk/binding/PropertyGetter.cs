using System.Reflection;

namespace Vantor.SDK;

/// <summary>Reads a property that is known only by its reflection data. Calls through reflection would compile code for each property when a window first opens.</summary>
abstract class PropertyGetter
{
    public abstract object Read(object _owner);

    public static PropertyGetter For(MethodInfo _method)
    {
        if (_method.ReturnType.IsValueType || _method.DeclaringType!.IsValueType)
            return new ByReflection(MethodInvoker.Create(_method));
        if (_method.IsStatic)
            return new OfClass(_method.CreateDelegate<Func<object>>());
        return (PropertyGetter)Activator.CreateInstance(typeof(OfObject<>).MakeGenericType(_method.DeclaringType), _method);
    }

    sealed class OfObject<T>(MethodInfo method) : PropertyGetter where T : class
    {
        readonly Func<T, object> read = method.CreateDelegate<Func<T, object>>();

        public override object Read(object _owner) => read((T)_owner);
    }

    sealed class OfClass(Func<object> read) : PropertyGetter
    {
        public override object Read(object _owner) => read();
    }

    sealed class ByReflection(MethodInvoker invoker) : PropertyGetter
    {
        public override object Read(object _owner) => invoker.Invoke(_owner);
    }
}
