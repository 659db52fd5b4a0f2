namespace Vantor.SDK;

// Taps on the entity, and who may forbid them.
public partial class ComponentMapObjectData
{
    OrderedDictionary<object, ClickableInfo> clickableMap;

    /// <summary>
    /// The first stage of a tap. All handlers run; when any returns true, the tap is used up. The argument tells whether the entity is the
    /// current player's.
    /// </summary>
    public event Func<bool, bool> OnSelectFirst;

    /// <inheritdoc cref="OnSelectFirst"/>
    public static event Func<ComponentMapObjectData, bool, bool> OnSelectFirstGlobal;

    /// <summary>The second stage of a tap that the first did not use up. The entity's window opens here.</summary>
    public event Action<bool> OnSelectSecond;

    /// <inheritdoc cref="OnSelectSecond"/>
    public static event Action<ComponentMapObjectData, bool> OnSelectSecondGlobal;

    /// <summary>Setting it does not reach the view: use <see cref="IsClickableSet"/>.</summary>
    public bool IsClickable { get; set; }

    /// <summary>The handler that opens the entity's window. It is kept so that the entity never gets a second one.</summary>
    internal Action<bool> WindowHandler { get; set; }

    /// <summary>Allows or forbids taps until the blocker resets it. The highest priority decides, and among equals the later request.</summary>
    public void IsClickableSet(object blocker, bool isClickable, byte priority = 0)
    {
        (clickableMap ??= [])[blocker] = new ClickableInfo(isClickable, priority);
        IsClickableUpdate();
    }

    public void IsClickableReset(object blocker)
    {
        if (clickableMap == null)
            return;
        clickableMap.Remove(blocker);
        if (clickableMap.Count == 0)
            clickableMap = null;
        IsClickableUpdate();
    }

    public void IsClickableUpdate()
    {
        var deciding = new ClickableInfo(true, 0);
        if (clickableMap != null)
            foreach (var request in clickableMap.Values)
                if (request.Priority >= deciding.Priority)
                    deciding = request;
        IsClickable = deciding.IsClickable;
        if (mapObject != null)
            mapObject.IsClickable = IsClickable;
    }

    /// <summary>Does all that a tap on the entity does.</summary>
    public void OnObjectSelect()
    {
        if (FocusOnTap && mapObject != null && GameCamera.Instance != null)
        {
            if (IsDynamic)
                GameCamera.Instance.Follow(mapObject.Transform);
            else
                GameCamera.Instance.Show(mapObject);
        }
        Pump();
        var isCurrent = Entity.Player.IsCurrent;
        if (!isCurrent && !AllowOtherPlayerClicks)
            return;
        if (OnSelectFirst.Execute(isCurrent) | OnSelectFirstGlobal.Execute(this, isCurrent))
            return;
        OnSelectSecond?.Invoke(isCurrent);
        OnSelectSecondGlobal?.Invoke(this, isCurrent);
    }

    readonly record struct ClickableInfo(bool IsClickable, byte Priority);
}
