namespace Vantor.SDK;

/// <summary>Sets a stored value, or adds to it.</summary>
public class SetValueNode : BaseConversationNode
{
    public enum ChangeMethod { Set = 0, Add = 1 }

    public string key = "";
    public int value;
    public ChangeMethod method;

    /// <summary>The value after the last change.</summary>
    public int newValue { get; private set; }

    public override void Do()
    {
        if (method == ChangeMethod.Add)
            newValue = Owner.AddValue(key, value);
        else if (method == ChangeMethod.Set)
            newValue = Owner.SetValue(key, value);
        Complete();
    }
}
