/*
 * Adds a visibility to an item's id and count, and carries it through saving and loading; the item
 * properties are other names for the same inherited values.
 */
namespace Vantor.Game;

/// <summary>One kind of item that an order pays.</summary>
public class QuestReward : Item
{
    public QuestRewardVisibility Visibility = QuestRewardVisibility.Normal;

    public QuestReward() { }
    public QuestReward(JsonObject json) => Deserialize(json);

    public QuestReward(int id, double count, QuestRewardVisibility visibility = QuestRewardVisibility.Normal) : base(id, count) =>
        Visibility = visibility;

    /// <summary>
    /// Visibility is not read from the source, even if that is a reward, so a copy must pass it
    /// along as QuestInfo.Clone does; otherwise a Hidden reward would become Normal.
    /// </summary>
    public QuestReward(Item item, QuestRewardVisibility visibility = QuestRewardVisibility.Normal) : this(item.id, item.Count, visibility) { }

    public QuestReward(ItemData data, double count, QuestRewardVisibility visibility = QuestRewardVisibility.Normal) : base(data, count) =>
        Visibility = visibility;

    public int itemID
    {
        get => id;
        set => id = value;
    }

    public double itemCount
    {
        get => Count;
        set => Count = value;
    }

    public Item Item => this;

    /// <summary>Whether windows show it before it is paid.</summary>
    public bool IsShown => Visibility is QuestRewardVisibility.None or QuestRewardVisibility.Normal;

    public override JsonObject Serialize()
    {
        var json = base.Serialize();
        json["v"] = Visibility.ToString();
        return json;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        // A record without "v" loads as None, not the field's default Normal; IsShown treats both
        // alike.
        Visibility = _data.Get("v", QuestRewardVisibility.None);
    }

    public override string ToString() => $"{base.ToString()}, {Visibility}";
}
