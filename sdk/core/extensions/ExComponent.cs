using System.Reflection;

namespace Vantor.SDK;

public static class ExComponent
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static bool IsActiveInHierarchyAndEnabled(this SceneComponent _target) => _target.IsActiveAndEnabled;

    /// <summary>
    /// Copies the members that the class itself declares, without inherited ones. Returns null if the two components have different classes.
    /// </summary>
    public static SceneComponent CopyValues(this SceneComponent _target, SceneComponent _source)
    {
        var type = _target.GetType();
        if (type != _source.GetType())
            return null;
        foreach (var property in type.GetProperties(Own))
            if (property.CanWrite && property.CanRead && property.GetIndexParameters().Length == 0)
                try
                {
                    property.SetValue(_target, property.GetValue(_source));
                }
                catch (TargetInvocationException)
                {
                    // A member that throws must not prevent the others from being copied.
                }
        foreach (var field in type.GetFields(Own))
            field.SetValue(_target, field.GetValue(_source));
        return _target;
    }
}
