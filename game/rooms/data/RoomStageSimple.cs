namespace Vantor.Game;

/// <summary>Names one level of an item group.</summary>
public class RoomStageSimple
{
    public string name;
    public int level = 1;

    public string displayName => $"{name} to level {level}";
}
