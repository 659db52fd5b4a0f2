namespace Vantor.Game;

/// <summary>Clears an area of all obstacles. The player gets what they hold.</summary>
public class TutorialActionClearArea : TutorialAction
{
    public int AreaIndex;

    protected override void Begin()
    {
        foreach (var obstacle in PlayerEntities.Current.GetEntities<EntityGarbage>(garbage => AreaManager.AreaGet(garbage.Position) == AreaIndex))
        {
            for (int life = obstacle.Lives; life > 0; life--)
                obstacle.TryCollect(true);
            obstacle.DestroySelf();
        }
        Complete();
    }
}
