namespace Vantor.SDK;

/// <summary>A plain list of tags, which may hold equal ones.</summary>
public class Sender : ISender, IEnumerable<ISenderTag>
{
    [Stored] List<ISenderTag> tags = [];

    public Sender() { }

    public Sender(IEnumerable<ISenderTag> _tags) => tags.AddRange(_tags);

    public List<ISenderTag> Tags { get => tags; set => tags = value; }

    public IEnumerable<ISenderTag> GetTags() => tags;

    public IEnumerator<ISenderTag> GetEnumerator() => tags.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
