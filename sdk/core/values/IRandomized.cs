namespace Vantor.SDK;

/// <summary>Something that looks different from one to the next, and the same for the same seed.</summary>
public interface IRandomized
{
    void Randomize(int _seed);
}
