namespace Vantor.SDK;

/// <summary>Something that has a numeric id.</summary>
public interface IGotID
{
    int ID { get; }
}
