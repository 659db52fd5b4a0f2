/*
 * Swaps the controller, scale and position of one shared animator to suit the product, before the
 * base class shows its state.
 */
namespace Vantor.Game;

/// <summary>A field view that has an animator controller for each crop.</summary>
public class EntityFarmViewAnim : EntityFarmView
{
    public JobAnimator[] Animators = [];

    protected override void SelectAnimator(EntityProduction prod, Action onSelect)
    {
        // Without a product the current controller stays; the first entry serves as the default
        // when there is none yet.
        if (prod == null)
        {
            if (Anim.Controller == null && Animators.Length > 0)
                Apply(Animators[0]);
        }
        else if (Array.FindLast(Animators, entry => entry.Item == prod.ID) is { } found)
            Apply(found);
        else
            EngineLog.Error($"No controller found for item {prod.AsItem}", this);
        // Also runs when no entry matched, so the state still goes to the controller in place.
        base.SelectAnimator(prod, onSelect);
    }

    void Apply(JobAnimator entry)
    {
        Anim.Controller = entry.Controller;
        Anim.Transform.LocalScale = new(entry.scale, entry.scale, 1);
        Anim.Transform.LocalPosition = entry.position;
    }

    public class JobAnimator
    {
        [Id(typeof(ItemDatabase))] public int Item;
        public AnimController Controller;
        public float scale = 1;
        public Vector3 position;
    }
}
