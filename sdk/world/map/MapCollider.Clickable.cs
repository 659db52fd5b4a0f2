namespace Vantor.SDK;

public partial class MapCollider
{
    Dictionary<object, ClickableInfo> clickableMap;

    /// <summary>Whether it takes taps now. Writing it is its own wish, which all others override.</summary>
    public virtual bool IsClickable { get => isClickable; set => IsClickableSet(this, value, sbyte.MinValue); }

    /// <summary>Forbids the taps in a blocker's name, or takes that back.</summary>
    public void IsClickableSet(object blocker, bool isClickable, sbyte priority)
    {
        if (isClickable)
            IsClickableReset(blocker);
        else
            IsClickableForce(blocker, false, priority);
    }

    /// <summary>Forbids or allows the taps against all of lower priority.</summary>
    public void IsClickableForce(object blocker, bool isClickable, sbyte priority)
    {
        clickableMap ??= new(ReferenceEqualityComparer.Instance);
        clickableMap[blocker] = new(isClickable, priority);
        IsClickableUpdate();
    }

    public void IsClickableReset(object blocker)
    {
        if (clickableMap == null || !clickableMap.Remove(blocker))
            return;
        if (clickableMap.Count == 0)
            clickableMap = null;
        IsClickableUpdate();
    }

    /// <summary>Asks all blockers again; whether the answer changed.</summary>
    public bool IsClickableUpdate()
    {
        if (!Enabled || !isInitialized)
            return false;
        var highest = new ClickableInfo(true, sbyte.MinValue);
        if (clickableMap != null)
            foreach (var info in clickableMap.Values)
                if (info.Priority >= highest.Priority)
                    highest = info;
        if (highest.IsClickable == isClickable)
            return false;
        isClickable = highest.IsClickable;
        SetClickable(isClickable);
        return true;
    }

    /// <summary>Puts it on the map, or takes it away.</summary>
    void SetClickable(bool clickable)
    {
        SceneObject.Layer = clickable && isDynamic ? LayersManager.clickableLayer : 0;
        if (!isInitialized || Map.Instance == null)
            return;
        if (clickable)
            Map.Instance.ObjectPut(this);
        else
            Map.Instance.ObjectRemove(this);
    }

    public readonly record struct ClickableInfo(bool IsClickable, sbyte Priority);
}
