namespace Vantor.SDK;

/// <summary>Something known by a number.</summary>
public interface IGotID
{
    int ID { get; }
}
