/*
 * Gives an item's id and count second names, without storing anything more.
 */
namespace Vantor.Game;

/// <summary>One kind of goods that an order asks for.</summary>
public class QuestTask : Item
{
    public QuestTask() { }
    public QuestTask(int id, double count) : base(id, count) { }
    /// <summary>
    /// Copies only id and count, so later changes to the task leave the source item untouched.
    /// </summary>
    public QuestTask(Item item) : base(item.id, item.Count) { }
    public QuestTask(ItemData data, double count) : base(data, count) { }
    public QuestTask(JsonObject json) => Deserialize(json);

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
}
