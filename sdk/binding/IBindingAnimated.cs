namespace Vantor.SDK;

/// <summary>A list entry that has something to finish before the list counts as shown.</summary>
public interface IBindingAnimated
{
    BDBool AnimationFinished { get; }
}
