namespace Vantor.SDK;

/// <summary>An object whose appearance varies randomly, and is the same for the same seed.</summary>
public interface IRandomized
{
    void Randomize(int _seed);
}
