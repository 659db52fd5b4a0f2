namespace Vantor.SDK;

/// <summary>Changes the expressions of actors. An empty expression hides its actor.</summary>
public class ActorSetExpression : DialogueNode
{
    public List<ActorExpression> Expressions = [new()];

    [Description("the listed actors become active")]
    public bool SetActive = true;

    [Description("they stay active when the next actor speaks")]
    public bool KeepActive;

    public bool KeepOthersActive = true;

    public override IEnumerable<string> ActorNames => Expressions.ConvertAll(static entry => entry.ActorName);

    protected override NodeStatus OnExecute()
    {
        if (SetActive)
            Tree.SetActive(null, true, KeepActive, false, KeepOthersActive);
        foreach (var entry in Expressions)
            Tree.SendState(Tree.Actor(entry.ActorName), state =>
            {
                if (SetActive && !state.Active.IsForced)
                    state.Active = (true, false);
                if (string.IsNullOrEmpty(entry.Expression))
                    state.IsVisible = false;
                else
                    state.Expression = entry.Expression;
            });
        return Done();
    }

    /// <summary>Designers may write it as one text: `anselm happy`.</summary>
    public class ActorExpression : IMadeFromText
    {
        public string ActorName = DialogueTree.Self;
        public string Expression = "";

        void IMadeFromText.MakeFromText(string text)
        {
            var words = text.Split(' ', 2);
            (ActorName, Expression) = (words[0], words.Length > 1 ? words[1] : "");
        }
    }
}
