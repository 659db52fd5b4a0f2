namespace Vantor.SDK;

/// <summary>May keep the cells around it free of its like: see <see cref="SafetyZones"/>.</summary>
public interface IMapObjectSafety : IMapObject
{
    bool UseSafety { get; }
}
