namespace Vantor.Engine;

/// <summary>A reference whose loads give a <typeparamref name="T"/>.</summary>
public class ContentReference<T> : ContentReference where T : class
{
    public ContentReference() { }
    public ContentReference(string guid) : base(guid) { }

    public ContentOperation<T> Load() => Load<T>();
}
