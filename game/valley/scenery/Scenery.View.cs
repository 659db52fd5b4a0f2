namespace Vantor.Game;

// Trees and buildings let what the player works at shine through, so that no hen is overlooked and no guest stands hidden.
public sealed partial class Scenery
{
    /// <summary>How near to the middle of a thing a building must be to hide it.</summary>
    const float Reach = 0.15f;

    readonly List<SeenSprite> seen = [];

    /// <summary>The pictures of buildings that shine through, each with its own opacity.</summary>
    readonly Dictionary<SpritePainter, float> faint = [];

    FloatLinearTweener fade;

    void ClearView(WindowBase window) => ClearView();

    void ClearView(EntityBase opened) => ClearView();

    void ClearView()
    {
        var window = WindowBase.Opened.FindLast(static one => one is UIFeedBase or UIMobsInterface) as EntityWindowBase;
        var target = window == null ? null : window.currentEntity;
        foreach (var plant in plants)
            plant.IsFaint = target != null && plant.Height > 1 && plant.Hides(target.Position, target.Size);
        if (target != null && target.ViewObject != null)
            FadeBuildings(target, ((ITargetedWindow)window).GetTargets() ?? []);
        else if (faint.Count > 0)
            fade.PlayReverse();
    }

    /// <param name="targets">These stay solid, such as the other trees of an orchard.</param>
    void FadeBuildings(EntityBase target, List<EntityBase> targets)
    {
        ShowFaint(1);
        faint.Clear();
        // All animals of a yard must be seen.
        var yard = UIFeedAnimalInterface.YardOf(target);
        var whole = yard == null ? target : yard;
        foreach (var one in yard == null ? (List<EntityBase>)[target] : [.. yard.Units])
        {
            var middle = one.ViewObjectWorldPosition + new Vector3(0, one.Size.Y / 2, 0);
            SeenSprite.Find(GameCamera.Camera, GameCamera.RayTo(middle), Reach, seen, isAnywhere: true);
            // The topmost comes last.
            for (var i = seen.Count - 1; i >= 0 && !seen[i].Painter.Transform.IsChildOf(whole.ViewObjectTransform); i--)
                if (seen[i].Painter.SceneObject.GetAbove<MapObject>() is { IsDynamic: false, data: var front } && !targets.Contains(front.Entity))
                    foreach (var picture in seen[i].Painter.SceneObject.GetAllBelow<SpritePainter>())
                        faint.TryAdd(picture, picture.Color.A);
        }
        if (faint.Count == 0)
        {
            fade.ResetToBeginning();
            return;
        }
        fade.ApplyValue();
        fade.PlayForward();
    }

    /// <summary>What is lifted remembers how solid it is, and looks like that again when it is put down.</summary>
    void MakeSolid(IMapObject lifted)
    {
        fade.ResetToBeginning();
        faint.Clear();
    }

    void ShowFaint(float opacity)
    {
        foreach (var (picture, own) in faint)
            if (picture != null)
                picture.Color = picture.Color.WithAlpha(own * opacity);
    }
}
