/*
 * Keeps a text and computes its hash on first use, converting implicitly to and from string and to
 * int.
 */
namespace Vantor.SDK;

/// <summary>The name of an animation state or parameter, with its hash.</summary>
public class StringHashed : IMadeFromText
{
    [Stored] string value;
    /// <summary>
    /// Zero means not yet computed; setting Value puts it back to zero so that the hash of an
    /// earlier text is not returned.
    /// </summary>
    int hash;

    public StringHashed() { }

    public StringHashed(string _value) => Value = _value;

    public string Value
    {
        get => value;
        set => (this.value, hash) = (value, 0);
    }

    /// <summary>
    /// A null text gives 0; a text that hashes to 0 is hashed again on each read.
    /// </summary>
    public int Hash => hash != 0 || value == null ? hash : hash = Maths.Hash(value);

    public bool IsDefined => !string.IsNullOrEmpty(value);

    public override string ToString() => value ?? "";

    public static implicit operator string(StringHashed _value) => _value?.value;

    public static implicit operator int(StringHashed _value) => _value?.Hash ?? 0;

    public static implicit operator StringHashed(string _value) => new(_value);

    public static StringHashed[] Convert(IList<string> _array) => ExList.Select(_array, text => new StringHashed(text));

    public static string[] ToStrings(IList<StringHashed> _array) => ExList.Select(_array, item => item.value);

    public static int[] ToHashes(IList<StringHashed> _array) => ExList.Select(_array, item => item.Hash);

    void IMadeFromText.MakeFromText(string text) => Value = text;
}
