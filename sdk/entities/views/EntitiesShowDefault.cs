namespace Vantor.SDK;

/// <summary>Creates views in the order in which the entities were created.</summary>
public class EntitiesShowDefault : EntitiesShowHandler
{
    public int viewCreationPerFrame = 5;

    public override IEnumerator ShowRoutine(List<EntityBase> list)
    {
        var count = 0;
        for (var i = 0; i < list.Count; i++)
            if (ShowEntity(Take(list, i)) && ++count >= viewCreationPerFrame)
            {
                yield return null;
                count = 0;
            }
    }
}
