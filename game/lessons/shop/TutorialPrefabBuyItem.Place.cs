/*
 * Keeps a marker at the place proposed for the building, shows a pale copy of the building there
 * and moves the real one to it. CreateMarker makes the marker when the stage begins, and
 * UpdatePreferedPosition sets it anew once there is an entity whose space can be checked.
 * ShowPosition adds or removes the copy as the marker's child. TryMoveToPreferedPosition does the
 * moving, for ForcePosition during a drag and for the handlers that end a purchase.
 */
namespace Vantor.Game;

// The place that the lesson proposes for the building.
public partial class TutorialPrefabBuyItem
{
    const float NearShare = 0.75f;
    const int MarkerSearchRadius = 8, DefaultSearchRadius = -1;

    [Description("the building is guided to PreferedPosition")]
    public bool UsePreferedPosition;

    [Description("the place to which the player is guided")] public Vector3 PreferedPosition;

    [Description("marks that place; without it one is made. It is destroyed when the stage ends")]
    public Transform preferedPositionTrans;

    [Description("the building is moved there only when it was dropped nearby")]
    public bool optionalPreferedPosition;

    [Description("the pale building stays while the player places the real one")]
    public bool showPreviewWhilePlacing = true;

    [Description("how strongly the pale building shows, from 0 to 1")]
    public float previewAlpha = 0.2f;

    void CreateMarker()
    {
        // A marker that was assigned beforehand is used where it stands until an entity is placed.
        if (!UsePreferedPosition || preferedPositionTrans != null)
            return;
        preferedPositionTrans = new SceneObject("temp").Transform;
        UpdatePreferedPosition(null);
    }

    void UpdatePreferedPosition(EntityBase entity)
    {
        if (preferedPositionTrans == null)
            return;
        // Without an entity the snapped position is all there is; with one, the search for free
        // space around PreferedPosition can change it.
        var place = ShoppingController.Snap(Entity, PreferedPosition);
        if (entity != null)
            Map.FindFreeSpace(entity.GetViewComponent<MapObject>(), PreferedPosition, ref place, MarkerSearchRadius);
        preferedPositionTrans.Position = place;
    }

    void ShowPosition(bool isVisible)
    {
        // The child count is the only record of whether the copy is shown, so the marker must have
        // no other children. Asking for the present state again does nothing.
        if (preferedPositionTrans == null || isVisible == preferedPositionTrans.ChildCount > 0)
            return;
        if (!isVisible)
        {
            // The copy must be gone at once, because a later call in the same frame reads the
            // child count again.
            DestroyNow(preferedPositionTrans.Child(0).SceneObject);
            return;
        }
        // The clone is made inactive so that its components do not start working before they are
        // stripped below.
        var preview = Entity.prefab.Clone(preferedPositionTrans, active: false);
        preview.ObjectName = "temp_entity_prefab";
        preview.Transform.LocalPosition = Vector3.Zero;
        // Only the pictures stay, so that the copy neither moves nor takes cells or taps.
        foreach (var component in preview.GetAllBelow<SceneComponent>(true))
            if (component is SpritePainter painter)
                painter.Color = painter.Color with { A = previewAlpha };
            else if (component is not (Vantor.Engine.Transform or SortGroup))
                DestroyNow(component);
        preview.SetActive(true);
    }

    void ForcePosition(IMapObject dragged, ref bool isAllowed)
    {
        // Steps in only when the drop was refused, and turns the refusal into a success if the
        // building could be moved.
        if (UsePreferedPosition && !isAllowed && GuidedEntity(dragged) != null)
            isAllowed = TryMoveToPreferedPosition(dragged);
    }

    bool TryMoveToPreferedPosition(IMapObject moved)
    {
        // The limit is three quarters of the diagonal of the footprint. A building of 4 by 3 has a
        // diagonal of 5, so it is moved from up to 3.75 away. Without optionalPreferedPosition the
        // distance does not matter.
        if (!IsAlive(moved) || (optionalPreferedPosition
            && Vector3.Distance(moved.transform.Position, PreferedPosition) > NearShare * moved.GetSize(false).SetY(0).Length()))
            return false;
        var place = Vector3.Zero;
        if (!Map.FindFreeSpace(moved, PreferedPosition, ref place, DefaultSearchRadius))
            return false;
        moved.transform.Position = place;
        if (moved is MapObject mapObject)
            mapObject.ApplyToMap();
        return true;
    }
}
