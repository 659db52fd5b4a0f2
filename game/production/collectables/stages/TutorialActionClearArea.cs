/*
 * Collects every EntityGarbage in or near the area by force, life by life, then destroys it and
 * completes in the same call.
 */
namespace Vantor.Game;

/// <summary>Clears an area of all obstacles. The player gets what they hold.</summary>
public class TutorialActionClearArea : TutorialAction
{
    public int AreaIndex;

    [Description("cells around the area that are cleared too")]
    public float Rim;

    protected override void Begin()
    {
        foreach (var obstacle in PlayerEntities.Current.GetEntities<EntityGarbage>(garbage => IsNear(garbage.Position)))
        {
            // Lives is read once, so the loop ends even if a collect takes no life.
            for (int life = obstacle.Lives; life > 0; life--)
                obstacle.TryCollect(true);
            obstacle.DestroySelf();
        }
        Complete();
    }

    bool IsNear(Vector3 at)
    {
        // Tests the four diagonal offsets (-1,-1), (1,-1), (-1,1) and (1,1), each times Rim. With
        // Rim 0 all four fall on the position itself.
        for (int corner = 0; corner < 4; corner++)
            if (AreaManager.AreaGet(at + new Vector3(corner % 2 * 2 - 1, 0, corner / 2 * 2 - 1) * Rim) == AreaIndex)
                return true;
        return false;
    }
}
