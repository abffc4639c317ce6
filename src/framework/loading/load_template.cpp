/*
 * Turns the building of a layout into loading steps. One coroutine takes the layout further,
 * reports progress and gives the frame back between pieces of work; two kinds of step share it and
 * differ only in whether a copy is created at the end. Several names become a list of such steps.
 */
#include "framework/loading/load_template.h"

#include "engine/scenes/layout.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "framework/loading/loading_timer.h"

#include <cmath>
#include <exception>

namespace framework {

namespace {

enum class Then { KeepTemplate, PutCopyIntoTree };

Task<> loadLayout(std::string name, Then then, CallbackPercents percents) {
    try {
        LayoutLoad load(name, LayoutLoad::Until::Built);
        while (!load.isDone()) {
            if (load.takeFurther()) {
                // Progress is a fraction here and a whole percent for the callback: 0.256 becomes
                // 26.
                percents(static_cast<int>(std::nearbyint(load.progress() * 100)));
                co_await LoadingTimer::makeAPause();
            } else {
                co_await nextFrame(); // a file is still being read
            }
        }
        if (then == Then::PutCopyIntoTree) {
            load.result().create();
        }
    } catch (...) {
        // The error ends here, so the coroutine ends normally and the step around it still calls
        // `done`; otherwise the steps behind it would be held up.
        logError("Can't load " + name + ": " + describe(std::current_exception()));
    }
}

} // namespace

LoadingTaskPtr LoadPrefabFromFile::createLoadPrefab(std::string name) {
    return LoadingTaskCoroutineSimple::create([name = std::move(name)](CallbackPercents percents) {
        return loadLayout(name, Then::PutCopyIntoTree, percents);
    });
}

LoadingTaskPtr createLoadTemplate(std::string name) {
    return LoadingTaskCoroutineSimple::create([name = std::move(name)](CallbackPercents percents) {
        return loadLayout(name, Then::KeepTemplate, percents);
    });
}

LoadingTaskPtr LoadPrefabFromFile::createLoadMultiple(const std::vector<std::string>& names) {
    std::vector<LoadingTaskPtr> steps;
    for (const std::string& name : names) {
        steps.push_back(createLoadPrefab(name));
    }
    return LoadingTaskList::createFromList(steps);
}

} // namespace framework
