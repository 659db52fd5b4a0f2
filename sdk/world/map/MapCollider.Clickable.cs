namespace Vantor.SDK;

public partial class MapCollider
{
    Dictionary<object, ClickableInfo> clickableMap;

    /// <summary>Whether it currently accepts taps. The setter stores its own preference, which any blocker overrides.</summary>
    public virtual bool IsClickable { get => isClickable; set => IsClickableSet(this, value, sbyte.MinValue); }

    /// <summary>Adds or removes a blocker that forbids taps.</summary>
    public void IsClickableSet(object blocker, bool isClickable, sbyte priority)
    {
        if (isClickable)
            IsClickableReset(blocker);
        else
            IsClickableForce(blocker, false, priority);
    }

    /// <summary>Forbids or allows taps, overriding all blockers of lower priority.</summary>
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

    /// <summary>Evaluates all blockers again and returns whether the result changed.</summary>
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
    public void SetClickable(bool clickable)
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
