namespace Vantor.Engine;

/// <summary>
/// The animated values of one object and its subtree. A clip is sampled into the pose, which may cross-fade from the previous one. Only changed
/// values are written, so a still pose costs nothing and does not overwrite what the game changes.
/// </summary>
sealed class Pose(SceneObject root)
{
    static readonly int[] none = [];

    readonly Dictionary<AnimClip, int[]> bound = [];
    AnimSlot[] slots = [];
    AnimValue[] from = [];
    int count;

    /// <summary>Remembers the current pose as the start of a cross-fade to the next clip.</summary>
    public void Hold(AnimClip? next)
    {
        if (next != null)
            Bind(next);
        if (from.Length < slots.Length)
            from = new AnimValue[slots.Length];
        for (int i = 0; i < count; i++)
            from[i] = slots[i].Value;
    }

    /// <summary>Samples the clip at a time. Properties that the clip does not animate get their rest values.</summary>
    public void Sample(AnimClip? clip, float time)
    {
        var places = clip == null ? none : Bind(clip);
        for (int i = 0; i < count; i++)
            slots[i].Value = slots[i].Rest;
        for (int i = 0; i < places.Length; i++)
            if (places[i] >= 0)
                clip!.Tracks[i].Sample(time, ref slots[places[i]].Value);
    }

    /// <summary>Blends with the remembered pose: 0 is only that pose, and 1 is only the new one.</summary>
    public void Fade(float progress)
    {
        for (int i = 0; i < Math.Min(count, from.Length); i++)
        {
            ref var value = ref slots[i].Value;
            if (!slots[i].Target.IsSmooth)
                continue;
            var way = value.Number - from[i].Number;
            if (slots[i].Target.IsAngle)
                way.X = MathF.IEEERemainder(way.X, 360);
            value.Number = from[i].Number + way * progress;
        }
    }

    /// <summary>Writes what has changed, or all of it.</summary>
    public void Write(bool all = false)
    {
        for (int i = 0; i < count; i++)
        {
            ref var slot = ref slots[i];
            if (!all && slot.Value.Equals(slot.Written))
                continue;
            if (!EngineObject.IsAlive(slot.Owner))
                continue;
            slot.Target.Write(ref slot);
            slots[i].Written = slots[i].Value; // accessed by index, because a callback may have added slots
        }
    }

    /// <summary>Restores the values that the object has without any clip.</summary>
    public void Rest()
    {
        Sample(null, 0);
        Write(true);
    }

    /// <summary>Returns the slot of each track, or -1 where this object has no such target.</summary>
    int[] Bind(AnimClip clip)
    {
        if (bound.TryGetValue(clip, out var places))
            return places;
        bound[clip] = places = new int[clip.Tracks.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var track = clip.Tracks[i];
            var place = track.Path.Length == 0 ? root.Transform : root.Transform.Find(track.Path);
            places[i] = place != null && track.Target.OwnerOn(place.SceneObject) is { } owner ? SlotFor(track.Target, owner) : -1;
            if (places[i] < 0)
                EngineLog.Warning($"The animation '{clip.ObjectName}' moves '{track.Path}' by a {track.Target.Type.Name}, which '{root.ObjectName}' does not have.", root);
        }
        return places;
    }

    int SlotFor(AnimTarget target, object owner)
    {
        for (int i = 0; i < count; i++)
            if (slots[i].Target == target && ReferenceEquals(slots[i].Owner, owner))
                return i;
        if (count == slots.Length)
            Array.Resize(ref slots, Math.Max(4, count * 2));
        var rest = target.Rest(owner);
        slots[count] = new AnimSlot { Target = target, Owner = owner, Rest = rest, Value = rest, Written = rest };
        return count++;
    }
}
