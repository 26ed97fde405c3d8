/*
 * Runs a set of farm machines, then the packing and the departure. Placement reactions collect or
 * count pieces, and the piece that completes a set starts its machine. Watering needs a robot, a
 * controller and a tomato to have been handed in beforehand. OnActionEndGame begins a sequence in
 * which one stage starts the next: the packer's events lead to OnDonePacking, the ship's arrival
 * to OnStarShipComplete, and a short wait to the car's leaving.
 */
namespace Nookery.Game;

/// <summary>The moon farm: a robot waters tomatoes and belts carry the fruit, until it is packed and starship and car leave.</summary>
public sealed class Level_5009 : Component, IRoomScript
{
    const string TomatoFalls = "29_fall", TomatoIdles = "29_idle", Steers = "42_dieukhien", ControllerIdles = "42_idle";
    const string Waters = "27_end", RobotIdles = "27_idle";
    const string BoxesRun = "85_end", FruitRuns = "82_end", BeltRuns = "86_end", FruitIsCleaned = "fruit_end", Delivers = "98_end";
    const string Packs = "96_end", PackerIdles = "96_idle", Pushes = "push", HasPacked = "end";
    const string ShipComes = "122_end", ShipIdles = "122_idle", CarIdles = "112_idle", CarIsLoaded = "112_idle2", CarLeaves = "112_end";
    const int Boxes = 2, Fruits = 4, BeltPieces = 3, CleanFruits = 6;
    const int FruitOrder = 82, BeltOrder = 86, PushingOrder = 99;

    public Skeleton car;

    /// <summary>The figure of an item.</summary>
    public Skeleton conveyerBelt;

    public Skeleton personBox;
    public Skeleton starShip;
    public Skeleton placeBox;
    public Skeleton placeFruit;
    public Skeleton placeBelt;
    public Skeleton placeFruitClean;
    public SceneObject box;
    public List<SceneObject> bottles = [];
    public List<SpriteRenderer> fruitsClean = [];

    /// <summary>From the first tomato to where the robot stands to water it.</summary>
    public Vector3 offset;

    public PlayParallelAudio machineSFX;

    /// <summary>The fruit whose look the cleaning machine shows.</summary>
    public Item item89;

    public Sound sound_machine;
    public Sound ufo;
    public Sound engine_start_sound;

    readonly List<SpriteRenderer> fruits = [];
    /// <summary>
    /// Holds the pieces of the belt; the boxes themselves are merely counted, in countPlaceBox.
    /// </summary>
    readonly List<SpriteRenderer> boxes = [];
    /// <summary>
    /// Filled by the Skeleton overload of OnPlaceTomato; Watering uses the first entry.
    /// </summary>
    readonly List<Skeleton> tomatos = [];
    Skeleton? robot;
    Skeleton? controller;
    int countPlaceBox;
    /// <summary>
    /// Counts the cleaned fruit, while the fruit fed to the earlier machine is counted by the
    /// length of fruits.
    /// </summary>
    int countFruit;

    public void Declare(Needs needs)
    {
        // The cast picks the overload, which the method name alone would leave open.
        var falling = needs.Reaction((Action<Item>)OnPlaceTomato).Arguments<Item>();
        falling.ForEach(item => needs.Figure(item.skeletonAnimation).Clips(TomatoFalls, TomatoIdles));
        foreach (var tomato in needs.Reaction((Action<Skeleton>)OnPlaceTomato).Arguments<Skeleton>())
        {
            needs.Figure(tomato).Clips(TomatoIdles);
            needs.Value(tomato.Object.GetInParents<Item>());
        }

        needs.Reaction(OnPlaceRobot).Arguments<Skeleton>().ForEach(each => needs.Figure(each).Clips(Waters, RobotIdles));
        needs.Reaction(OnPlaceController).Arguments<Skeleton>().ForEach(each => needs.Figure(each).Clips(Steers, ControllerIdles));
        needs.Reaction(Watering);
        needs.Reaction(OnPlaceBox).Exactly(Boxes);
        needs.Reaction(OnPlaceFruit).Exactly(Fruits);
        needs.Reaction(OnPlaceBelt).Exactly(BeltPieces);
        needs.Reaction(OnPlaceFruitClean).Exactly(CleanFruits);
        needs.Reaction(OnChangeFruitItemVip).ByLooksOf(item89);

        needs.Figure(placeBox).Clips(BoxesRun);
        needs.Figure(placeFruit).Clips(FruitRuns);
        needs.Figure(placeBelt).Clips(BeltRuns);
        // OnChangeFruitItemVip passes the number of the chosen look on as the skin to wear, so the
        // skins have to match the looks of item89 in count.
        needs.Figure(placeFruitClean).Clips(FruitIsCleaned).Skins(item89.itemVips.Count);
        needs.Figure(conveyerBelt).Clips(Delivers);
        needs.Value(conveyerBelt.Object.GetInParents<Item>());
        needs.Figure(personBox).Clips(PackerIdles).Event(Packs, Pushes).Event(Packs, HasPacked);
        needs.Figure(starShip).Clips(ShipComes, ShipIdles);
        needs.Figure(car).Clips(CarIdles, CarIsLoaded, CarLeaves);
    }

    public void OnPlaceTomato(Item item)
    {
        var tomato = Uncover(item.skeletonAnimation!);
        tomato.Play(TomatoFalls).Then(() => tomato.Loop(TomatoIdles));
    }

    public void OnPlaceTomato(Skeleton tomato) => tomatos.Add(tomato);

    public void OnPlaceRobot(Skeleton robot) => this.robot = robot;

    public void OnPlaceController(Skeleton controller) => this.controller = controller;

    public void Watering()
    {
        // Until all three have come the call does nothing, and it is not repeated from here.
        if (robot is null || controller is null || tomatos is not [var tomato, ..])
            return;

        controller.Play(Steers);
        controller.Play(ControllerIdles, loop: true, track: 1);

        // In a replay the tomato may still be growing into its place, and its slot says where that is.
        var goal = tomato.Object.GetInParents<Item>()!.placementBase!.Object.Position + offset;
        // The tomato's figure is uncovered when the robot has arrived, after half a second, so
        // that it appears together with the watering.
        robot.Object.MoveTo(goal, 0.5f).Then(() =>
        {
            robot.Play(Waters);
            robot.Play(RobotIdles, loop: true, track: 1);
            Uncover(tomato).Loop(TomatoIdles);
        });
    }

    public void OnPlaceBox()
    {
        // The exact match starts the loop once: the first box gives 1, the second gives 2 and
        // starts it, and a third would give 3 and change nothing.
        if (++countPlaceBox == Boxes)
            placeBox.Loop(BoxesRun);
    }

    public void OnPlaceFruit(SpriteRenderer spriteRenderer) => Feed(fruits, spriteRenderer, Fruits, placeFruit, FruitRuns, FruitOrder);

    public void OnPlaceBelt(SpriteRenderer spriteRenderer) => Feed(boxes, spriteRenderer, BeltPieces, placeBelt, BeltRuns, BeltOrder);

    public void OnPlaceFruitClean()
    {
        if (++countFruit != CleanFruits)
            return;

        placeFruitClean.Show(FruitIsCleaned, loop: true);
        // Has to come after Show, because a look is not put on while the figure is out of the
        // scene; this catches up on a choice made earlier.
        OnChangeFruitItemVip();
        item89.HideLooks();
        fruitsClean.ForEach(static fruit => fruit.Enabled = false);
    }

    public void OnChangeFruitItemVip()
    {
        if (placeFruitClean.Object.IsActiveInScene)
            placeFruitClean.Wear(item89.currentChoose);
    }

    public void OnActionEndGame()
    {
        AudioManager.Instance.PlayOneShot(sound_machine);
        car.Show(CarIdles, loop: true);
        bottles.ForEach(static bottle => bottle.SetActive(false));
        Uncover(conveyerBelt).Play(Delivers);
        this.Later(2, () =>
        {
            personBox.Play(Packs, mix: 0);
            box.SetActive(false);
            personBox.Listen(OnDonePacking);
        });
    }

    /// <summary>Lets the figure of an item take the place of its picture.</summary>
    static Skeleton Uncover(Skeleton figure)
    {
        // The figure must sit below an Item, whose layerID it takes over so that it is sorted
        // where the picture was.
        var item = figure.Object.GetInParents<Item>()!;
        item.spriteRenderer.Enabled = false;
        figure.SetSorting(SortingLayer.Default, item.layerID);
        figure.Object.SetActive(true);
        return figure;
    }

    void Feed(List<SpriteRenderer> fed, SpriteRenderer piece, int full, Skeleton machine, string clip, int order)
    {
        fed.Add(piece);
        // With full at 4, the first three pieces are kept and stay visible, and the fourth starts
        // the machine and hides them all.
        if (fed.Count != full)
            return;

        machineSFX.PlaySound();
        LevelVipBase.PlaySkeletonAnimation(machine, clip, order, loop: true);
        fed.ForEach(static each => each.Enabled = false);
    }

    void OnDonePacking(Playback entry, string name)
    {
        // The packing clip reports twice: Pushes moves the packer to order 99, and HasPacked goes
        // on to the ship.
        if (name == Pushes)
            personBox.sortingOrder = PushingOrder;
        if (name != HasPacked)
            return;

        AudioManager.Instance.PlayOneShot(ufo);
        // Taken off here so that a further event cannot send for the ship again.
        personBox.EventReached -= OnDonePacking;
        personBox.Loop(PackerIdles);
        starShip.Show(ShipComes).Then(OnStarShipComplete);
    }

    void OnStarShipComplete()
    {
        starShip.Loop(ShipIdles);
        car.Loop(CarIsLoaded);
        // The loaded car loops for half a second before the engine sounds and the leaving clip
        // starts.
        this.Later(0.5f, () =>
        {
            AudioManager.Instance.PlayOneShot(engine_start_sound);
            car.Play(CarLeaves);
        });
    }
}
