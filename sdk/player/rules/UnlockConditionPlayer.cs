namespace Vantor.SDK;

/// <summary>Base of unlock conditions about a player. By itself it is always met.</summary>
public class UnlockConditionPlayer : UnlockCondition, IUnlockCondition<Player>
{
    public new Player Owner => (Player)base.Owner;

    /// <summary>Without a player it uses the current one. An owner that is not a player counts as null.</summary>
    public sealed override bool Init(object _owner) => Init(_owner as Player);

    /// <inheritdoc cref="Init(object)"/>
    public virtual bool Init(Player _player) => base.Init((object)(_player == null ? Player.Current : _player));

    protected override bool CheckUnlocked(bool _showLockMessage) => true;
}
