namespace Vantor.Game;

/// <summary>A customer or place for which a delivery building takes orders.</summary>
public class DeliveryTarget
{
    [Description("its name; groups and bubbles know it by this key")] public StringLocale Name = new();
    public Sprite Image;
    [Id(typeof(TaskDatabase)), Description("the generator of its orders")] public int TaskId = -1;
    [Description("it gets more orders at once only when all other targets are as full")] public int MaxTasks = 1;
    [Description("the player's level from which it orders, unless it has a condition")] public int Level = 1;
    [Description("it orders while this is true")] public ICondition Condition;

    public TaskData Generator => TaskDatabase.Get(TaskId);
    public bool IsAvailable => Condition?.IsTrue ?? Player.Current.level >= Level;
}
