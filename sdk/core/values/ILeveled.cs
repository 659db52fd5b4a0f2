namespace Vantor.SDK;

/// <summary>An object that is available from a given player level.</summary>
public interface ILeveled
{
    int Level { get; }
}
