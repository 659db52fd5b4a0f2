namespace Vantor.SDK;

/// <summary>
/// Decides what the player means by a point of the view: the thing whose picture is on top there, or is close when there is none. A small thing that
/// waits for a tap is also meant when the point is beside it, on something else. Scenery lets taps through.
/// </summary>
static class SeenThings
{
    /// <summary>How far beside a picture a tap may be, and the width that every thing has for taps, as shares of the view's height.</summary>
    const float Edge = 0.006f, LeastWidth = 0.055f;

    /// <summary>How much farther beside somebody who walks, because he goes on while the hand is on its way.</summary>
    const float Walker = 3;

    /// <summary>How much larger both are for a finger.</summary>
    const float Finger = 2;

    static readonly List<SeenSprite> sprites = [];
    static readonly List<SceneObject> found = [];

    /// <summary>Finds the things at a ray: first what a tap there means, then the others from the front to the back. The list is valid until the next call.</summary>
    /// <param name="isExact">Leaves out what is only close to the ray.</param>
    public static List<SceneObject> Find(Ray ray, bool isExact = false)
    {
        var camera = GameCamera.Camera;
        // With perspective, the pictures themselves must be hit.
        var unit = camera.Orthographic ? camera.Size * 2 * (Pointer.TouchCount > 0 ? Finger : 1) : 0;
        SeenSprite.Find(camera, ray, unit * LeastWidth / 2, sprites);
        found.Clear();
        var (best, bestGap, bestRank, isBestPrize) = ((SceneObject)null, 0f, TapRank.Idle, false);
        for (var i = sprites.Count - 1; i >= 0; i--)
        {
            var gap = sprites[i].Gap;
            if (OwnerOf(sprites[i].Painter.Transform, out var width) is not { } thing)
                continue;
            var edge = unit * Edge * (thing.GetAbove<IMapObject>() is { IsDynamic: true } ? Walker : 1);
            // A sign without a tap of its own, such as the Zzz, leaves it to what is seen behind.
            if (thing.GetAbove<BubbleNode>() == null && sprites[i].Painter.SceneObject.GetAbove<BubbleNode>() != null)
                gap = MathF.Max(gap, edge);
            if (gap > (isExact ? 0 : MathF.Max(edge, (unit * LeastWidth - width) / 2)))
                continue;
            if (!found.Contains(thing))
                found.Add(thing);
            var rank = RankOf(thing);
            var isPrize = rank == TapRank.Waits && unit * LeastWidth > width;
            // Of what waits, the small thing is meant, such as a coin that is seen between the ears of ripe wheat, but nothing behind a bubble that
            // the player has seen.
            var isHidden = best != null && best.Layer == LayersManager.clickerLayer && best.GetAbove<Bubble>() is not { IsJustNew: true };
            var isBetter = bestGap == 0 ? gap == 0 && rank == TapRank.Waits && (bestRank == TapRank.Idle || bestRank == rank && isPrize && !isBestPrize && !isHidden)
                : isPrize == isBestPrize ? gap < bestGap : isPrize && (!isHidden || gap < bestGap);
            if (best == null || isBetter)
                (best, bestGap, bestRank, isBestPrize) = (thing, gap, rank, isPrize);
        }
        sprites.Clear();
        if (best != null)
        {
            found.Remove(best);
            found.Insert(0, best);
        }
        return found;
    }

    /// <summary>Whether the pointer is on a picture of that object or of one below it, such as the sign of an area.</summary>
    public static bool IsOn(Transform owner)
    {
        SeenSprite.Find(GameCamera.Camera, ExCamera.MouseRay(GameCamera.Camera), 0, sprites);
        var isOn = sprites.Exists(sprite => sprite.Painter.Transform.IsChildOf(owner));
        sprites.Clear();
        return isOn;
    }

    /// <summary>Whether a thing is seen at its place. A boat is not while it is on a journey.</summary>
    public static bool HasPicture(SceneObject thing)
    {
        var place = new Bounds(thing.Transform.Position, Vector3.One);
        return thing.GetAllBelow<SpritePainter>().Exists(picture => picture.Bounds.Overlaps(place));
    }

    /// <summary>Returns the thing that takes the taps on a picture, or null for scenery.</summary>
    static SceneObject OwnerOf(Transform picture, out float width)
    {
        for (var place = picture; place != null; place = place.Parent)
        {
            var thing = place.SceneObject;
            if (thing.Get<IMapObject>() is { IsClickable: true, UnclickableByNode: false } mapObject)
            {
                var size = mapObject.GetSize(true);
                width = MathF.Max(size.Y, (size.X + size.Z) / 2);
                return thing;
            }
            if (thing.Get<HitShape>() is { IsActiveAndEnabled: true } shape
                && LayersManager.IsInLayerMask(thing, LayersManager.clicker | LayersManager.clickable | LayersManager.area))
            {
                width = shape.Bounds.Size.Y;
                return thing;
            }
        }
        width = 0;
        return null;
    }

    static TapRank RankOf(SceneObject thing) => thing.Get<ITapRank>() is { } ranked ? ranked.TapRank
        : thing.Layer == LayersManager.clickerLayer ? TapRank.Waits : TapRank.Usual;
}
