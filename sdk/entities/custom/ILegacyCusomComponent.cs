namespace Vantor.SDK;

/// <summary>A custom component that reads the older form of its save.</summary>
public interface ILegacyCusomComponent
{
    void DeserializeLegacy(string json);
}
