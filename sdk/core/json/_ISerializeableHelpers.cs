namespace Vantor.SDK;

/// <summary>Lists of saved objects and of plain values, to and from a <see cref="JsonArray"/>.</summary>
public static class _ISerializeableHelpers
{
    /// <summary>Null elements are left out, so positions are not kept.</summary>
    public static JsonArray Serialize<M>(IList<M> _list) where M : ISerializable<JsonObject>
    {
        var result = new JsonArray(_list?.Count ?? 0);
        for (var i = 0; i < _list?.Count; i++)
            if (_list[i] != null)
                result.Add(_list[i].Serialize());
        return result;
    }

    public static M[] Deserialize<M>(JsonArray _array) where M : ISerializable<JsonObject>, new()
    {
        var result = new M[_array?.Count ?? 0];
        for (var i = 0; i < result.Length; i++)
        {
            result[i] = new M();
            result[i].Deserialize((JsonObject)_array[i]);
        }
        return result;
    }

    public static M[] Deserialize<M>(JsonObject _object, string _key) where M : ISerializable<JsonObject>, new() =>
        Deserialize<M>(_object.Get<JsonArray>(_key));

    public static JsonArray ToJsonArray<M>(IList<M> _list)
    {
        var result = new JsonArray(_list?.Count ?? 0);
        for (var i = 0; i < _list?.Count; i++)
            result.Add(_list[i]);
        return result;
    }

    /// <summary>An element that cannot be converted becomes the default value.</summary>
    public static M[] FromJsonArray<M>(JsonArray _list)
    {
        var result = new M[_list?.Count ?? 0];
        for (var i = result.Length - 1; i >= 0; i--)
            result[i] = ExSystemObject.Cast<M>(_list[i]);
        return result;
    }
}
