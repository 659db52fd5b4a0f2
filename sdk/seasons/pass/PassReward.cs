namespace Vantor.SDK;

/// <summary>One gift of a pass. An item can be written as one text: <c>coin 500</c>.</summary>
public class PassReward : IMadeFromText
{
    [Stored] PassRewardType type = PassRewardType.Item;
    [Stored] Item item = new();
    [Stored, Id(typeof(EntityDatabase))] int entity = -1;
    [Stored, Description("whether the entity is placed on the map instead of in the storage")] bool autoSpawn;
    [Stored] Vector3 spawnPosition;

    public PassRewardType Type => type;
    public Item Item => item;
    public EntityData EntityData => EntityDatabase.Get(entity);
    public bool AutoSpawn => autoSpawn;
    public Vector3 SpawnPosition => spawnPosition;
    public PassLevel PassLevel { get; internal set; }
    public bool IsFree { get; internal set; }

    void IMadeFromText.MakeFromText(string text) => ((IMadeFromText)item).MakeFromText(text);
}
