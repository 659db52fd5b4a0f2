namespace Vantor.SDK;

/// <summary>A list entry whose animation must finish before the list counts as shown.</summary>
public interface IBindingAnimated
{
    BDBool AnimationFinished { get; }
}
