namespace Vantor.SDK;

/// <summary>Lets <see cref="RuntimeTypeCache"/> list the classes that derive from this one.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class RuntimeTypeCacheAttribute : Attribute
{
    public bool IncludeAbstract { get; set; }
    public bool IncludeGeneric { get; set; }
}
