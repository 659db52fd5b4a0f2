namespace Vantor.Engine;

/// <summary>The stored fields of classes: public ones and those marked [Stored], base classes included.</summary>
public static class StoredFields
{
    /// <summary>The stored fields of a class, those of base classes first.</summary>
    public static IReadOnlyList<StoredField> Of(Type type) => StoredType.Of(type).Fields;

    /// <summary>The stored field of that present or former name, or null.</summary>
    public static StoredField? Find(Type type, string name) => StoredType.Of(type).Find(name);

    /// <summary>A deep copy of a graph of plain objects. Assets and scene objects are shared, delegates are left out.</summary>
    public static T Copy<T>(T original)
    {
        var pass = CopyPass.Begin();
        var copy = pass.Copy(original);
        pass.End();
        return (T)copy!;
    }

    /// <summary>The stored fields as one JSON object, in field order.</summary>
    public static string ToJson(object source) => FieldJson.Write(source);

    /// <summary>Overwrites the fields that the JSON object names; unknown names are ignored, the others keep their values.</summary>
    public static void FromJson(string json, object target) => FieldJson.Read(json, target);

    internal static void TellLoaded(IStored stored)
    {
        try
        {
            stored.AfterLoaded();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, stored);
        }
    }
}
