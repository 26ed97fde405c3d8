/*
 * Loads a placement by asking its ids for an ad and gives the waiting callback its answer. Load
 * turns away busy placements, then Walk either has AskAll request every eligible id or has Step
 * request one id per page. Requests leave through Ask and Send; answers come back through Hear to
 * TakeResult, and GiveUp makes up a failure for a plugin that stays silent. An ad ends its page, a
 * failure goes to MoveOn, and End closes the load. The position lives in each waterfall's
 * idxCurrEcpm and IsWalking, which pauses and late answers rely on.
 */
namespace Nookery.Game;

// The walk down a waterfall, for every format of every network: one id after the other, or all of them at once.
public abstract partial class AdLane
{
    const int LongestStagger = 30;
    const float RetrySeconds = 1;
    const float LongestLoad = 60;

    /// <summary>A load asked for while one runs takes over its answer, instead of getting none.</summary>
    protected virtual bool JoinsLoad => false;

    /// <summary>The requests whose results are still to come, with the time of each.</summary>
    protected List<(AdCall Call, long Time)> Unanswered { get; } = [];

    bool AsksAll => Rule.AsksAllIds || (AdsAdmobMy.flagLoadAll & Rule.AllIdsBit) != 0;

    public virtual void Load(string name, AdCallBack? cb)
    {
        if (Placements.Find(name) is not { adECPM.list.Count: > 0 } placement)
        {
            cb?.Invoke(AD_State.AD_LOAD_FAIL);
            return;
        }

        var isBusy = IsBusy(placement);
        // A placement holds one callback, so a caller that joins a running load replaces the one
        // that was waiting.
        if (JoinsLoad || !isBusy)
            placement.cbLoad = cb;
        if (isBusy)
            return;

        // This load starts with the current ids, so they stop being new. A lane that joins loads
        // keeps the flag until an ad arrives or a failure moves its walk on.
        HasNewIds &= JoinsLoad;
        placement.setSetPlacementLoad(name);
        Walk(placement);
    }

    protected virtual void Walk(AdPlacementBase placement)
    {
        if (!Owner.AcceptsLoad(this, placement))
        {
            placement.isLoading = false;
            placement.AnswerLoad(false);
            return;
        }

        placement.countLoad = 0;
        placement.isLoading = true;
        if (AsksAll)
        {
            AskAll(placement);
            return;
        }

        placement.isloaded = false;
        // Both pages are marked as walking before either takes a step. A page with nothing to ask
        // ends at once, and EndPage would end the whole load if the second page were not yet
        // marked.
        for (var page = 1; page <= Info.Pages; page++)
            (placement.Page(page).IsWalking, placement.Page(page).idxCurrEcpm) = (true, StartOf(placement.Page(page)));
        for (var page = 1; page <= Info.Pages; page++)
            Step(placement, page);
    }

    /// <summary>Hands one id to the plugin.</summary>
    protected virtual void Request(AdPlacementBase placement, AdCall call) => Bridge?.Load(call);

    /// <summary>An id has delivered its ad, and the load is about to be answered.</summary>
    protected virtual void OnLoaded(AdPlacementBase placement, AdECPMItem? item) { }

    /// <summary>Asked after a failure has moved the walk on. Whoever says yes has ended the load.</summary>
    protected virtual bool StopsHere(AdPlacementBase placement) => false;

    protected virtual void End(AdPlacementBase placement, bool isOk)
    {
        // The flags fall before the callback runs, so a load that it starts after a failure is not
        // refused as still running.
        placement.isLoading = placement.adECPM.IsWalking = false;
        placement.AnswerLoad(isOk);
    }

    bool IsBusy(AdPlacementBase placement)
    {
        if (Rule.WaitsForShow && placement is AdPlacementFull full && full.getShowing())
            return true;

        // When all ids are asked, a loaded first id or, with one page, any request in flight makes
        // the placement busy; Rule.AsksAllIds lifts both conditions. In a walk, an ad in hand also
        // blocks a new load unless Rule.LoadsAgain.
        return AsksAll
            ? !Rule.AsksAllIds && ((placement.isHighAdLoaded() && HasAd(placement)) || (Info.Pages == 1 && placement.count4LoadAll > 0))
            : placement.isLoading || (placement.isloaded && !Rule.LoadsAgain);
    }

    int StartOf(AdECPMs waterfall) => Rule.FailureLimit > 0 ? FailureMemory.getIdxLoad4All(waterfall, Rule.FailureLimit) : 0;

    /// <summary>
    /// Ask stamps tLoad as well as a failure does, so an id asked a moment ago has to wait too.
    /// </summary>
    bool IsWorthAsking(AdECPMItem item) =>
        item.adsId.Contains(Rule.IdMark) && GameHelper.HasPassed(Mediator.cfDeltaTimeLoadFail, since: item.tLoad);

    void Step(AdPlacementBase placement, int page)
    {
        var waterfall = placement.Page(page);
        // The index stays on the id that was asked, because MoveOn and GiveUp continue from it. If
        // id 0 failed too recently, id 1 is asked and the index rests at 1. Running off the end
        // ends the page.
        for (; waterfall.idxCurrEcpm < waterfall.list.Count; waterfall.idxCurrEcpm++)
        {
            var item = waterfall.list[waterfall.idxCurrEcpm];

            // A page keeps its ad from a load in which the other page found none.
            if (Info.Pages > 1 && item.isLoaded)
                break;

            if (IsWorthAsking(item))
            {
                Ask(placement, page, waterfall.idxCurrEcpm, mayStagger: true);
                return;
            }
        }

        EndPage(placement, page);
    }

    void AskAll(AdPlacementBase placement)
    {
        for (var page = 1; page <= Info.Pages; page++)
        {
            var waterfall = placement.Page(page);
            if (Info.Pages > 1 && waterfall.InFlight > 0)
                continue;

            for (var index = StartOf(waterfall); index < waterfall.list.Count; index++)
            {
                if (waterfall.list[index] is { isLoaded: false, isLoading: false } item && IsWorthAsking(item))
                    Ask(placement, page, index, mayStagger: false);
            }
        }

        placement.isloaded = HasAd(placement);
        placement.isLoading = placement.count4LoadAll + placement.count4LoadAll2 > 0;

        // No result will come, and the next network must get its turn.
        if (!placement.isLoading && !placement.isloaded)
            End(placement, isOk: false);
    }

    void Ask(AdPlacementBase placement, int page, int index, bool mayStagger)
    {
        var item = placement.Page(page).list[index];
        (item.isLoading, item.tLoad, LastId) = (true, GameHelper.CurrentTimeMilisReal(), item.adsId);
        // With idxHighPriority at 1, ids 0 and 1 are high; at -1 none is.
        placement.isAdHigh = index <= placement.Page(page).idxHighPriority;
        ReportLoad(placement, item.adsId);

        var call = new AdCall(Format, placement.placement, item.adsId, index, page) { How = new() { Orientation = Mediator.bnOrien } };
        // The first id goes out without delay. The assignment also stores the capped value: a
        // setting of 45 becomes 30 for this wait and later ones. The item already counts as
        // loading during the wait.
        if (mayStagger && Rule.Staggers && index > 0 && AdsAdmobMy.timeDeltaLoad > 0)
            Queue(() => Send(placement, call), AdsAdmobMy.timeDeltaLoad = Math.Min(AdsAdmobMy.timeDeltaLoad, LongestStagger));
        else
            Send(placement, call);
    }

    void Send(AdPlacementBase placement, AdCall call)
    {
        // The time tells a repeated request for an id from the earlier one, whose timer may still
        // be running.
        var request = (call, GameHelper.CurrentTimeMilisReal());
        // Recorded before the plugin is called, so that an answer given during the call finds its
        // entry.
        Unanswered.Add(request);
        Queue(() => GiveUp(placement, request), LongestLoad);
        Request(placement, call);
    }

    // A plugin that is silent about one id is not asked for the next: other networks wait for their turn.
    void GiveUp(AdPlacementBase placement, (AdCall Call, long Time) request)
    {
        if (!Unanswered.Contains(request))
            return;

        var (call, waterfall) = (request.Call, placement.Page(request.Call.Page));
        Log.Warning($"{Owner.getname()} has not answered the load of {Format} {call.Placement} {call.Id}, which counts as failed.");
        // Past the end, MoveOn finds no next id. With five ids and silence at index 1, the index
        // becomes 5, and even the retry of a full-screen ad finds nothing to ask. A walk that
        // already stands elsewhere is left alone.
        if (waterfall.list.ElementAtOrDefault(waterfall.idxCurrEcpm)?.adsId == call.Id)
            waterfall.idxCurrEcpm = waterfall.list.Count;
        Hear(new(AdEventKind.LoadFail, Format, Info.Pages > 1 ? $"{call.Placement}@{call.Page}" : call.Placement, call.Id));
    }

    void TakeResult(AdEvent result)
    {
        // Two-page formats carry the page in the name: "x@2" is page 2 of placement x. The suffix
        // is removed before placements are matched by name.
        var page = Info.Pages == 1 || result.Placement.Contains("@1") ? 1 : 2;
        if (Info.Pages > 1)
            result = result with { Placement = result.Placement.Replace($"@{page}", "") };
        Unanswered.RemoveAll(request => request.Call.Id == result.Id && request.Call.Page == page
            && (result.Placement == "" || request.Call.Placement == result.Placement));

        var isLoaded = result.Kind == AdEventKind.Loaded;
        var holders = Holders(result).ToList();
        // Several placements can hold one id, but the result is reported once, for the one that is
        // loading if there is one. All holders then take the result.
        var asker = holders.Find(placement => placement.isLoading) ?? holders.FirstOrDefault();
        ReportResult(asker, result);
        if (asker is not null && Rule.FailureLimit > 0)
            FailureMemory.setStatusIdLoad4All(asker.adECPM, result.Id, isLoaded);

        foreach (var placement in holders)
        {
            if (isLoaded)
                TakeAd(placement, page, result);
            else
                TakeFailure(placement, page, result.Id);
        }
    }

    void TakeAd(AdPlacementBase placement, int page, AdEvent result)
    {
        var item = placement.Page(page).Find(result.Id);
        item?.adnetname = result.Source;
        item?.revenue = result.Revenue;
        placement.setStatusLoad(page, result.Id, true);
        placement.isloaded = Info.Pages == 1 || HasAd(placement);
        placement.countLoad = 0;
        HasNewIds = false;
        OnLoaded(placement, item);

        // A walk ends this page. When all ids are asked, the first sufficient ad answers the load
        // while other requests may still be out; without one, the load ends when none is left.
        if (!AsksAll)
            EndPage(placement, page);
        else if (placement.isloaded || placement.count4LoadAll + placement.count4LoadAll2 == 0)
            End(placement, placement.isloaded);
    }

    void TakeFailure(AdPlacementBase placement, int page, string id)
    {
        // A banner that fails to renew itself stays up, and its id stays worth asking.
        if (JoinsLoad && !placement.isLoading)
            return;

        var waterfall = placement.Page(page);
        waterfall.setTimeLoadFail(id);
        waterfall.Find(id)?.isLoading = false;

        // Unless Rule.AsksAllIds, a failure ends the load only when nothing is in flight. The
        // false then reaches only a callback that no ad has answered, and isloaded stays as it
        // was.
        if (AsksAll)
        {
            if (Rule.AsksAllIds || placement.count4LoadAll + placement.count4LoadAll2 == 0)
                End(placement, Rule.AsksAllIds && HasAd(placement));
        }
        else if (waterfall.IsWalking)
        {
            MoveOn(placement, page);
        }
    }

    // The placement counts as loading through every pause, or a second walk could start beside this one and take its answer.
    void MoveOn(AdPlacementBase placement, int page)
    {
        var waterfall = placement.Page(page);
        if (waterfall.idxCurrEcpm < waterfall.list.Count - 1)
        {
            // New ids send the walk back to the top once, since the flag is cleared right after;
            // otherwise index 0 is followed by 1.
            waterfall.idxCurrEcpm = HasNewIds && Rule.RestartsForNewIds ? 0 : waterfall.idxCurrEcpm + 1;
            HasNewIds = false;
            if (Rule.NextIdWait > 0)
                Queue(() => Step(placement, page), Rule.NextIdWait);
            else if (!StopsHere(placement))
                Step(placement, page);
        }
        else if (Info is { Shape: AdShape.FullScreen, Pages: 1 })
        {
            Queue(() => TryLastAgain(placement), RetrySeconds);
        }
        else
        {
            EndPage(placement, page);
        }
    }

    void TryLastAgain(AdPlacementBase placement)
    {
        // Walk resets the count to 0, so a toTryLoad of 3 allows two retries: the counts 1 and 2
        // pass, and 3 ends the page.
        if (++placement.countLoad < Owner.toTryLoad)
            Step(placement, 1);
        else
            EndPage(placement, 1);
    }

    void EndPage(AdPlacementBase placement, int page)
    {
        placement.Page(page).IsWalking = false;
        // The last page to finish ends the load. If page 1 found an ad and page 2 did not, HasAd
        // sees one ad of two and the answer is a failure.
        if (!placement.adECPM.IsWalking && placement.adECPM2?.IsWalking != true)
            End(placement, placement.isloaded = HasAd(placement));
    }
}
