namespace Vantor.Game;

/// <summary>Shows the first good of an order, and a tick while the player can fill the order.</summary>
public class OrderBubble : BubbleIcon
{
    [Stored] BoardTaskView tick;

    public void Init(QuestInfo order)
    {
        Init(order.Tasks[0].Data.Icon);
        tick.Init(order);
    }
}
