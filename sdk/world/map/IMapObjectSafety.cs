namespace Vantor.SDK;

/// <summary>A map object that can keep objects of the same kind off the cells around it: see <see cref="SafetyZones"/>.</summary>
public interface IMapObjectSafety : IMapObject
{
    bool UseSafety { get; }
}
