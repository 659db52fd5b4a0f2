namespace Vantor.Game;

/// <summary>The scenery of one area or of the country around them. The <see cref="Scenery"/> above it puts it on the ground.</summary>
public sealed class Plantings : SceneComponent
{
    public Planting[] list = [];
}
