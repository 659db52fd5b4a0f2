namespace Vantor.Game;

/// <summary>Makes a pile entry a level of the screw puzzle.</summary>
public class BoltsLevelData : PileData
{
    public ContentReference<SceneObject> LevelObject = new();
}
