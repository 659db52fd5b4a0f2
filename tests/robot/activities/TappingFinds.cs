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
            acted |= find != null && Try($"taps {find.Group.Name}", () =>
            {
                Hands.Reach(find.Transform.Position);
                Hands.Tap(World.OnScreen(find.Transform.Position + find.SceneObject.Get<HitBox>().Center));
                return find == null || !find.IsClickable || !ClickerObject.Existing.Contains(find);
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
