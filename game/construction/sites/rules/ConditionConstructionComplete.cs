namespace Vantor.Game;

/// <summary>True while the player's first entity of a type is finished. It is false while the player has none.</summary>
public class ConditionConstructionComplete : ConditionPlayer
{
    [Stored] EntityData.Reference constructionData;

    protected override void OnLoaded(Player player)
    {
        OnUnloaded(player);
        EntityBase.OnComplete += Check;
        Check(null);
    }

    protected override void OnUnloaded(Player player) => EntityBase.OnComplete -= Check;

    void Check(EntityBase completed) => IsTrue = PlayerEntities.Current.GetEntity(constructionData.Entry) is { isComplete: true };
}
