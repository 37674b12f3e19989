namespace Brindlemor.GameCommon.Replication;

/// <summary>What the player has been told, and how much of it is new.</summary>
public abstract class NotificationCollection<T, TData>(TimeProvider clock) : RemoteObjectCollection<T, TData>(256, clock)
    where T : class, ITextMessage, IRemoteObjectInstance
    where TData : class, IRemoteObjectProxy
{
    public virtual int NewCount
    {
        get
        {
            var count = 0;
            foreach (var notification in this) count += notification.IsNew ? 1 : 0;
            return count;
        }
    }
}
