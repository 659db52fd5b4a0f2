using static Vantor.Game.RoomItemGroup;

namespace Vantor.Game;

/// <summary>Lets a look appear in a view when the player tries or picks it. The preview stays until the next redraw.</summary>
public class InteriorVariantHandle : SceneComponent
{
    [Stored] InteriorView _interiorView;
    [Stored, Description("it also previews looks that are only tried")] bool _autoUpdateSelectedObject = true;

    IRoom _currentRoom;
    bool isDrawnSemaphor;

    protected override void WhenEnabled()
    {
        _interiorView.OnRoomLoad += EndLoadRoom;
        EndLoadRoom();
    }

    protected override void WhenDisabled()
    {
        _interiorView.OnRoomLoad -= EndLoadRoom;
        Watch(null);
    }

    void EndLoadRoom() => Watch(_interiorView.CurrentLoadRoom);

    void Watch(IRoom room)
    {
        StopPreview();
        if (_currentRoom != null)
        {
            _currentRoom.OnVariantPicked -= OnVariantPicked;
            _currentRoom.OnSelectVariant -= OnUpdateVariant;
        }
        _currentRoom = room;
        if (room == null)
            return;
        room.OnVariantPicked += OnVariantPicked;
        if (_autoUpdateSelectedObject)
            room.OnSelectVariant += OnUpdateVariant;
    }

    void OnVariantPicked(string item, string variant)
    {
        if (_currentRoom.Data.GetStage(item) is { } stage)
            OnUpdateVariant(stage, variant);
    }

    void OnUpdateVariant(RoomStage stage, string variant)
    {
        StopPreview();
        InteriorViewController.CallDrawRoom(_currentRoom, null);
        if (stage != null && variant != null)
            StartCoroutine(DrawPreviewAnimated(stage, variant));
    }

    void StopPreview()
    {
        StopAllCoroutines();
        InteriorViewController.OnRoomDrawn -= OnRoomDrawn;
    }

    void OnRoomDrawn(IRoom room)
    {
        InteriorViewController.OnRoomDrawn -= OnRoomDrawn;
        isDrawnSemaphor = true;
    }

    IEnumerator DrawPreviewAnimated(RoomStage stage, string variant)
    {
        isDrawnSemaphor = false;
        InteriorViewController.OnRoomDrawn += OnRoomDrawn;
        while (!isDrawnSemaphor)
            yield return null;

        var data = _currentRoom.Data;
        var group = data.GetGroup(stage.name);
        var looks = group.GetItems(ItemState.Upgraded, 1, stage.level).ConvertAll(item => (Item: item, Look: variant));
        if (!_currentRoom.StepComplete(stage))
        {
            foreach (var item in group.GetItems(ItemState.Repaired, stage.level, stage.level))
                looks.Add((item, data.GetMinorUpgrade(item)));
            foreach (var item in group.GetItems(ItemState.Empty, stage.level, stage.level))
                _interiorView.SetItem(item, "", false);
        }
        foreach (var (item, _) in looks)
            _interiorView.SetItem(item, "", false);
        foreach (var (item, look) in looks)
            if (_interiorView.AnimateItem(item, look) is > 0 and var seconds)
                yield return Yield.Seconds(seconds);
        yield return null;
        foreach (var (item, look) in looks)
            _interiorView.SetItem(item, look, true);
    }
}
