namespace Vantor.SDK;

/// <summary>Removes a group of bubbles and waits until they have gone.</summary>
public class BubbleHideAction : GraphAction<BubbleNode>
{
    [Description("empty removes all groups")]
    public string GroupName = BubbleShowAction.DefaultGroup;

    protected override void OnExecute() => StartCoroutine(Hide());

    IEnumerator Hide()
    {
        yield return string.IsNullOrEmpty(GroupName) ? agent.GroupRemoveAll(0, 0.1f) : agent.GroupRemove(GroupName, 0, 0.1f);
        End(true);
    }
}
