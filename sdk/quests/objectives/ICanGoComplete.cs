namespace Vantor.SDK;

/// <summary>An objective that the player may be able to finish in one go, such as handing over goods that they hold.</summary>
public interface ICanGoComplete
{
    bool CanGoComplete { get; }
}
