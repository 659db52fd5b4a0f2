/*
 * Fills the bubble groups of nine buildings once at the start, mostly through GroupOver, which
 * keys each group by this component. The buildings array needs at least nine entries and goods at
 * least four, as both are read by fixed index.
 */
namespace Vantor.Samples;

/// <summary>Puts one kind of bubble over each building of its page.</summary>
public class BubblesSample : SceneComponent
{
    [Stored] Transform[] buildings = [];
    [Stored] Sprite[] goods = [];

    protected override void WhenStarted()
    {
        GroupOver(0).AddPrefab(BubbleType.Zzz);
        // Building 0 gets this second group under its own key, next to the one from GroupOver.
        var ready = Bubbles.GetBubbleNode(buildings[0]).GroupAdd("ready", 1);
        for (var i = 0; i < 3; i++)
        {
            // Declared inside the loop, so each click handler removes its own bubble.
            var bubble = ready.Icon(goods[i], BubbleType.Drop);
            bubble.AddOnClick(() => bubble.Remove()).soundReaction = "item-pop";
        }
        GroupOver(1).AddPrefab(BubbleType.Zzz);
        GroupOver(2).AddPrefab<BubbleTimer>().Init(Clocks.time + 754);
        var buttons = GroupOver(3);
        buttons.Icon(Icons.flip.GetSprite(), BubbleType.Button).AddOnClick(ReleaseBalloon);
        // Removes the whole group, and with it the flip button as well.
        buttons.Icon(Icons.storage.GetSprite(), BubbleType.Button).AddOnClick(() => buttons.RemoveGroup());
        GroupOver(4).AddPrefab<BubbleFill>().Set(goods[3], 0.65f);
        var question = GroupOver(5).AddPrefab<ConfirmBubble>();
        question.Set(ReleaseBalloon, () => question.Remove());
        GroupOver(6).AddPrefab<BubbleText>().Set(0.25f);
        GroupOver(7).AddPrefab(BubbleType.Upgrade);
        var wishes = GroupOver(8);
        wishes.AddPrefab(BubbleType.Smile);
        wishes.AddPrefab<ItemProgressBubble>().Init(new Item(ItemDatabase.Get("bread"), 5), ReleaseBalloon);
    }

    BubbleGroup GroupOver(int building) => Bubbles.GetBubbleNode(buildings[building]).GroupAdd(this);

    /// <summary>
    /// Shared by the flip button, the question and the bread wish. The balloon appears over
    /// building 1, whichever of them was used.
    /// </summary>
    void ReleaseBalloon()
    {
        var balloon = GroupOver(1).AddPrefab<BalloonBubble>();
        balloon.Reset();
        balloon.Remove(3);
    }
}
