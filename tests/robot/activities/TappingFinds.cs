namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Taps glints, clovers, butterflies and the hedgehog: a few each time, the nearest first.</summary>
sealed class TappingFinds : Activity
{
    public override bool Act()
    {
        var acted = false;
        var finds = ClickerObject.Existing.FindAll(static find => find.IsClickable);
        foreach (var find in finds.OrderBy(static find => Vector3.Distance(find.Transform.Position, GameCamera.PointCamera())).Take(3))
            acted |= find != null && find.IsClickable && Try($"taps {find.Group.Name}", () =>
            {
                Hands.Reach(find.Transform.Position);
                // Finds that lie close together cover each other, and any of them will do.
                var near = ClickerObject.Existing.FindAll(static one => one.IsClickable);
                Hands.Tap(World.OnScreen(find.Transform.Position + find.SceneObject.Get<HitBox>().Center));
                return near.Exists(static one => !one.IsClickable);
            });
        foreach (var animal in Usable<EntityClicker>())
            acted |= Try($"taps {animal.name}", () =>
            {
                Hands.Tap(animal);
                return Hands.WaitUntil(() => animal.IsDestroyed, 2);
            });
        return acted;
    }
}
