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
                var middle = find.SceneObject.Get<HitBox>().Center;
                Hands.Tap(Hands.VisiblePoint(find.SceneObject, find.Transform.Position, new Vector3(0.6f, middle.Y, 0.6f)) ?? World.OnScreen(find.Transform.Position + middle));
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
