namespace Nookery.Engine;

/// <summary>A list of live things that may gain and lose members while it is walked. A walk skips the lost and the newly gained.</summary>
public sealed class Roster<T> where T : class
{
    readonly List<T?> members = [];
    int walks;
    int gaps;

    public void Add(T member) => members.Add(member);

    public void Remove(T member)
    {
        var index = members.LastIndexOf(member);
        if (index < 0)
            return;

        members[index] = null;
        gaps++;
        CloseGaps();
    }

    public Walk GetEnumerator() => new(this);

    void CloseGaps()
    {
        if (walks > 0 || gaps == 0)
            return;

        members.RemoveAll(static member => member is null);
        gaps = 0;
    }

    /// <summary>One pass over the members, without garbage.</summary>
    public struct Walk : IDisposable
    {
        readonly Roster<T> roster;
        readonly int end;
        int next;

        internal Walk(Roster<T> roster)
        {
            this.roster = roster;
            end = roster.members.Count;
            roster.walks++;
        }

        public T Current { get; private set; }

        public bool MoveNext()
        {
            while (next < end)
            {
                if (roster.members[next++] is { } member)
                {
                    Current = member;
                    return true;
                }
            }

            return false;
        }

        public readonly void Dispose()
        {
            roster.walks--;
            roster.CloseGaps();
        }
    }
}
