namespace Vantor.Engine;

/// <summary>Values for a look, by property id. A painter's own block overrides that of its material.</summary>
public sealed class MaterialBlock
{
    // A block has few values, so a short list is faster than a dictionary.
    (int Id, Vector4 Value, Texture? Texture)[] entries = [];
    int count;

    internal bool IsEmpty => count == 0;

    public void Set(int id, Vector4 value) => Set(id, value, null);
    public void Set(int id, Color value) => Set(id, new Vector4(value.R, value.G, value.B, value.A), null);
    public void Set(int id, float value) => Set(id, new Vector4(value), null);
    public void Set(int id, int value) => Set(id, new Vector4(value), null);
    public void Set(int id, Texture? value) => Set(id, default, value);

    public void Clear()
    {
        Array.Clear(entries);
        count = 0;
        Drawing.Touch();
    }

    /// <summary>The value as four numbers: a colour's parts, or one number four times.</summary>
    public bool TryGet(int id, out Vector4 value)
    {
        int index = IndexOf(id);
        value = index < 0 ? default : entries[index].Value;
        return index >= 0;
    }

    public bool TryGet(int id, out Texture? texture)
    {
        int index = IndexOf(id);
        texture = index < 0 ? null : entries[index].Texture;
        return index >= 0;
    }

    internal void CopyFrom(MaterialBlock other)
    {
        (entries, count) = (other.entries.AsSpan(0, other.count).ToArray(), other.count);
        Drawing.Touch();
    }

    void Set(int id, Vector4 value, Texture? texture)
    {
        int index = IndexOf(id);
        if (index < 0)
        {
            if (count == entries.Length)
                Array.Resize(ref entries, Math.Max(2, count * 2));
            index = count++;
        }
        entries[index] = (id, value, texture);
        Drawing.Touch();
    }

    int IndexOf(int id)
    {
        for (int i = 0; i < count; i++)
            if (entries[i].Id == id)
                return i;
        return -1;
    }
}
