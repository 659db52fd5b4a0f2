namespace Vantor.SDK;

/// <summary>Something for players from a level on.</summary>
public interface ILeveled
{
    int Level { get; }
}
