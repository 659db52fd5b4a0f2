/*
 * Checks a bound value's key by walking the declared property types, where Resolve walks the live
 * objects. It stops at the first name that is not bindable, then asks whether the last type can
 * give a wanted value.
 */
using System.Linq;

namespace Vantor.SDK;

public partial class BoundValue<TValue, TBinding> : ICheckedBinding
{
    bool ICheckedBinding.IsFilled => owner != null || !string.IsNullOrEmpty(key);

    string ICheckedBinding.FindMistake()
    {
        if (owner == null)
            return RequireBinding || !string.IsNullOrEmpty(key) ? "the owner is missing: name the component whose value is shown" : null;
        var type = owner.GetType();
        // For Timer/TimeRemaining, Timer is looked up on the owner's class and TimeRemaining on
        // the declared type of Timer.
        foreach (var name in KeyPath.Split(key ?? ""))
        {
            // The concrete type behind an interface is known only at run time.
            if (type.IsInterface)
                return null;
            var found = KeyPath.Find(type, name)?.PropertyType;
            if (found == null || !typeof(IBindingDataType).IsAssignableFrom(found))
                return $"{type.Name} has no bindable value '{name}'{NearestNames.Hint(name, KeyPath.BindableNames(type))}";
            type = found;
        }
        // With a converter the type found need not match, so only the path is checked.
        if (converter != null || type.IsInterface || Fits(type))
            return null;
        // The union type is left out, so the message names just its alternatives.
        var wanted = string.Join(" or ", GetValueTypes().Where(value => !typeof(IUnion).IsAssignableFrom(value)).Select(value => value.Name));
        return $"'{key}' holds no {wanted}: choose another one or a converter";
    }

    /// <summary>Returns whether a bindable type has an interface that can be read as one of the wanted types.</summary>
    bool Fits(Type _kind)
    {
        foreach (var face in _kind.GetInterfaces())
            if (face.IsGenericType && face.GetGenericTypeDefinition() == typeof(IBindingDataType<>))
                foreach (var wanted in GetValueTypes())
                    if (wanted.IsAssignableFrom(face.GetGenericArguments()[0]) || face.GetGenericArguments()[0].IsAssignableFrom(wanted))
                        return true;
        return false;
    }
}
